/*
 * Describes the data of a banner, in which only the id is required; code that shows a banner must
 * handle missing texts.
 */
import { int, json, type RecordOf, record, text } from "@/core/record";

/** An advertising picture. */
export const BannerModel = record("BannerModel", {
  id: int({ required: true }),
  module: text(),
  title: text(),
  desc: text(),
  link: text(),
  image: text(),
  folder: text(),
  status: json(),
  type: text(),
  createdAt: text(),
  updatedAt: text(),
});
export type BannerModel = RecordOf<typeof BannerModel>;
