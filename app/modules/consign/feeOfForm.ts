import { failureOf, valueIn } from "@/core/loaded";
import type { ConsignState } from "./consign.bloc";
import { type ConsignFee, calculateFee, certainFee } from "./consignFee";

/** Returns the fee for the price in the form; null until the fee bands are loaded, or if none contains the price. */
export function feeOf(state: ConsignState): ConsignFee | null {
  const fees = valueIn(state.rangeFee);
  return fees ? calculateFee({ ...feeQuestionOf(state), fees }) : null;
}

/** Returns the fee for the seller to confirm. Call it after the event `countFee`; it throws if the fee is unknown. */
export function confirmedFeeOf(state: ConsignState): ConsignFee {
  const failure = failureOf(state.rangeFee);
  if (failure) throw failure.reason;
  return certainFee({ ...feeQuestionOf(state), fees: valueIn(state.rangeFee) ?? [] });
}

/** Returns everything that the fee depends on, except the fee bands. */
export const feeQuestionOf = ({ details, productData, saleTypeEnum }: ConsignState) => ({
  price: details.price,
  subCategory: details.selectedSubCategory,
  voucher: details.voucher,
  product: productData,
  saleType: saleTypeEnum,
});
