import { UserFacingError } from "@/core/api";
import type { ProductModel } from "@/modules/product/product.model";
import { formatRupiah, numberToText } from "@/ui/format/numbers";
import type { FeeModel, SaleTypeEnum, SubCategoryModel } from "./consign.model";
import type { VoucherModel } from "./voucher.model";

/** The fee of a sale, in rupiah. */
export interface ConsignFee {
  /** The fee for the price, before any discount. */
  readonly fee: number;
  /** The fee that the seller pays. Negative if the discount is larger than the fee. */
  readonly finalFee: number;
  readonly discount: number;
  /** The amount that the seller receives. */
  readonly forYou: number;
}

export interface FeeQuestion {
  readonly price: number;
  readonly fees: readonly FeeModel[];
  readonly subCategory: SubCategoryModel | null;
  readonly voucher: VoucherModel | null;
  /** The saved product, which may have its own promotion; null if there is none. */
  readonly product: ProductModel | null;
  readonly saleType: SaleTypeEnum;
}

/** Calculates the fee. Returns null if no fee band contains the price. */
export function calculateFee({ price, fees, subCategory, voucher, product, saleType }: FeeQuestion): ConsignFee | null {
  const band = feeBandOf(fees, price);
  if (!band) return null;
  const fee = band.type === "fixed" ? Math.trunc(band.fee) : round((price * band.fee) / 100);
  const owed = categoryFee(price, fee, subCategory);
  const promotion = promotionOf(product) ?? (voucher && { rate: voucher.rate, type: voucher.discountType });
  const discount = promotion ? (promotion.type === "percentage" ? (owed * promotion.rate) / 100 : promotion.rate) : 0;

  // a flat promotion replaces the fee instead of lowering it
  const due = promotion?.type === "flat" ? Math.trunc(discount) : round(owed - discount);
  const finalFee = saleType === "regular" ? due : 0;
  return { fee, finalFee, discount, forYou: price - finalFee };
}

/** Like `calculateFee`, but throws an error with a message for the seller if no fee band contains the price. */
export function certainFee(question: FeeQuestion): ConsignFee {
  const fee = calculateFee(question);
  if (fee) return fee;
  throw new UserFacingError(unknownFee);
}
export const unknownFee = "Fee untuk harga ini belum tersedia. Coba harga lain ya.";

export const feeBandOf = (fees: readonly FeeModel[], price: number) =>
  fees.find(({ min, max }) => min <= price && price <= max);

/** Applies the sub-category's own fee rule, if any: it lowers or replaces the fee. */
function categoryFee(price: number, fee: number, category: SubCategoryModel | null): number {
  const rate = category?.discountRate ?? 0;
  if (category?.discount === 1) {
    if (category.isType === "percentage") return round(fee - (fee * rate) / 100);
    return category.isType === "nominal" ? fee - round(rate) : round(rate);
  }
  return category?.discount === 0 && category.isType === "percentage" ? round((price * rate) / 100) : fee;
}

function promotionOf(product: ProductModel | null) {
  if (product?.isVoucher !== 1 || product.rateDiscountFee === null) return null;
  return { rate: product.rateDiscountFee, type: product.rateDiscountType };
}

/** Rounds halves away from zero. */
const round = (amount: number) => Math.sign(amount) * Math.round(Math.abs(amount));

/** Returns the label for a fee discount, such as "Fee 10%!" or "Fee 5K!". */
export function feeDiscountLabel(rate: number | null, type: string | null): string {
  const amount = rate ?? 0;
  if (type === "percentage") return `Fee ${numberToText(amount)}%!`;
  return type === "flat" ? `Fee ${Math.trunc(amount / 1000)}K!` : formatRupiah(round(amount));
}
