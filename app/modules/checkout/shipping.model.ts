import { int, money, type RecordOf, real, record, text } from "@/core/record";

/** A courier's service for the parcel of one store. */
export const ShippingDeliveryServiceModel = record("ShippingDeliveryServiceModel", {
  /** Identifies the service in an order. It consists of the courier, a colon and the service. */
  code: text({ required: true }),
  name: text(),
  price: money(),
  /** The earliest and the latest arrival, separated by a slash. */
  est: text(),
  /** The kind of service, such as "reguler" or "instant". */
  service: text({ or: "" }),
  courier: text(),
  isKiriminaja: int(),
  isPickup: int(),
  realInsuranceFee: money(),
  markupInsuranceFee: money(),
  isInsurance: int(),
  /** 1 if the service is shown but can't be chosen. */
  isDisabled: int(),
  isIncludeInsurance: int(),
  isWoodPacking: int(),
  description: text(),
  index: int({ or: -1 }),
});
export type ShippingDeliveryServiceModel = RecordOf<typeof ShippingDeliveryServiceModel>;

/** The price of a courier's insurance for a parcel. */
export const ShippingInsuranceModel = record("ShippingInsuranceModel", {
  /** The code of the courier. */
  code: text({ required: true }),
  is_insurance: int({ or: 0 }),
  insuranceRate: real({ or: 0 }),
  insuranceFee: money(),
  freeInsurance: int({ or: 0 }),
  cartId: int({ key: "cartId" }),
  index: int(),
});
export type ShippingInsuranceModel = RecordOf<typeof ShippingInsuranceModel>;
