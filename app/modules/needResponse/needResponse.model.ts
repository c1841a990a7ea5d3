import { dateTime, int, type RecordOf, record, text } from "@/core/record";

/** Something that waits for the member: an answer to the marketplace, or a step of an order. */
export const NeedResponseModel = record("NeedResponseModel", {
  id: int(),
  productId: int(),
  name: text(),
  status: text(),
  expiredAt: dateTime(),
  imagePath: text(),
  /** 1 in orders that he bought. */
  isBuyer: int(),
  /** 1 until he has seen it. */
  isNotify: int(),
});
export type NeedResponseModel = RecordOf<typeof NeedResponseModel>;
