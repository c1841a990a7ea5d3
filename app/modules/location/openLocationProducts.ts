import { pushNamedRoute } from "@/core/navigator";
import type { LocationCategoryModel } from "./location.model";

/** Opens the products of a location. Every card and tile of a location calls this. */
export function openLocationProducts({ cityId, name }: LocationCategoryModel) {
  pushNamedRoute("detail-location", { city_ids: (cityId ?? []).join(","), title: name ?? "" });
}
