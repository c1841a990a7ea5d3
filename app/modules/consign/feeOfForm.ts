import { failureOf, valueIn } from "@/core/loaded";
import type { ConsignState } from "./consign.bloc";
import { type ConsignFee, certainFee, countFee } from "./consignFee";

/** Follows each digit of the price. Nothing before the bands are there, and for a price that none of them holds. */
export function feeOf(state: ConsignState): ConsignFee | null {
  const fees = valueIn(state.rangeFee);
  return fees ? countFee({ ...feeQuestionOf(state), fees }) : null;
}

/** What the seller agrees to, after `countFee` has ended. A failure says why nobody can tell. */
export function confirmedFeeOf(state: ConsignState): ConsignFee {
  const failure = failureOf(state.rangeFee);
  if (failure) throw failure.reason;
  return certainFee({ ...feeQuestionOf(state), fees: valueIn(state.rangeFee) ?? [] });
}

/** All that decides the fee, apart from the bands. */
export const feeQuestionOf = ({ details, productData, saleTypeEnum }: ConsignState) => ({
  price: details.price,
  subCategory: details.selectedSubCategory,
  voucher: details.voucher,
  product: productData,
  saleType: saleTypeEnum,
});
