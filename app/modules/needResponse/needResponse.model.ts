import { dateTime, int, type RecordOf, record, text } from "@/core/record";

/** A task for the member: an answer to the marketplace, or the next step of an order. */
export const NeedResponseModel = record("NeedResponseModel", {
  id: int(),
  productId: int(),
  name: text(),
  status: text(),
  expiredAt: dateTime(),
  imagePath: text(),
  /** 1 if the member is the buyer of the order. */
  isBuyer: int(),
  /** 1 for a decision by the staff, until `readNotify` tells the server that the seller has seen it. */
  isNotify: int(),
});
export type NeedResponseModel = RecordOf<typeof NeedResponseModel>;

/**
 * Returns a name for each task, to be used as its key. A task keeps its name when an earlier task is done, and so its
 * button keeps the focus. Two tasks can be identical, such as those for two variants of a product in one order.
 */
export function namesOf(items: readonly NeedResponseModel[]): readonly string[] {
  const names = items.map(({ status, id, productId, name }) => [status, id, productId, name].join());
  return names.map((name, index) => `${name},${names.slice(index).filter((other) => other === name).length}`);
}
