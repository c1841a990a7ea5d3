import { int, list, type RecordOf, record, text } from "@/core/record";

/** A part of the country, with the ids of its cities and the number of products on sale there. */
export const LocationCategoryModel = record("LocationCategoryModel", {
  provinceId: int(),
  name: text(),
  bannerImage: text(),
  total: int(),
  cityId: list(int({ required: true })),
});
export type LocationCategoryModel = RecordOf<typeof LocationCategoryModel>;
