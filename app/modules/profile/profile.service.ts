import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { UserModel } from "./profile.model";

export async function getProfile(signal?: AbortSignal): Promise<UserModel> {
  return (await apiGet("/profile", { headers: authorizedHeaders, signal })).data(UserModel);
}
