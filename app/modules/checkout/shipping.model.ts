import { int, money, type RecordOf, real, record, text } from "@/core/record";

/** A courier's service that can carry one store's parcel. */
export const ShippingDeliveryServiceModell = record("ShippingDeliveryServiceModell", {
  /** Names it in an order: the courier, and after a colon the service. */
  code: text({ required: true }),
  name: text(),
  price: money(),
  /** The earliest and the latest arrival, joined by a slash. */
  est: text(),
  /** Its kind, such as "reguler" or "instant". */
  service: text({ or: "" }),
  courier: text(),
  isKiriminaja: int(),
  isPickup: int(),
  realInsuranceFee: money(),
  markupInsuranceFee: money(),
  isInsurance: int(),
  /** 1 when it is shown, but can't be chosen. */
  isDisabled: int(),
  isIncludeInsurance: int(),
  isWoodPacking: int(),
  description: text(),
  /** The place in the cart of the store that it is offered for. */
  index: int({ or: -1 }),
});
export type ShippingDeliveryServiceModell = RecordOf<typeof ShippingDeliveryServiceModell>;

/** What a courier takes for insuring a parcel. */
export const ShippingInsuranceModel = record("ShippingInsuranceModel", {
  /** The courier. */
  code: text({ required: true }),
  is_insurance: int({ or: 0 }),
  insuranceRate: real({ or: 0 }),
  insuranceFee: money(),
  freeInsurance: int({ or: 0 }),
  cartId: int({ key: "cartId" }),
  index: int(),
});
export type ShippingInsuranceModel = RecordOf<typeof ShippingInsuranceModel>;
