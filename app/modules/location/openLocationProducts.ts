/*
 * Opens the product page of a location, packing its city ids into one route parameter: 3, 1 and 2
 * become "3,1,2".
 */
import { pushNamedRoute } from "@/core/navigator";
import type { LocationCategoryModel } from "./location.model";

export function openLocationProducts({ cityId, name }: LocationCategoryModel) {
  pushNamedRoute("detail-location", { city_ids: (cityId ?? []).join(","), title: name ?? "" });
}
