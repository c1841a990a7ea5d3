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

/**
 * What names each for good: when others come or go, its button, and the focus on it, stay its own. Two can be alike, such
 * as variants of a product in one order.
 */
export function namesOf(items: readonly NeedResponseModel[]): readonly string[] {
  const names = items.map(({ status, id, productId, name }) => [status, id, productId, name].join());
  return names.map((name, index) => `${name},${names.slice(index).filter((other) => other === name).length}`);
}
