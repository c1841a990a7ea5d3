import { type Api, member, ok } from "../api";
import { userJson } from "../records/user";

export function profileRoutes(api: Api) {
  api.get("/profile", (c) => ok(userJson(c.var.world, member(c))));
}
