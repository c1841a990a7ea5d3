import { UserFacingError } from "@/core/api";
import { formatRupiah, numberToText } from "@/ui/format/numbers";
import type { ProductModel } from "../product/product.model";
import type { FeeModel, SaleTypeEnum, SubCategoryModel } from "./consign.model";
import type { VoucherModel } from "./voucher.model";

/** What the marketplace keeps of a sale, in rupiah. */
export interface ConsignFee {
  /** By the price alone. */
  readonly fee: number;
  /** What the seller pays. A generous discount can make it negative. */
  readonly finalFee: number;
  readonly discount: number;
  /** What he receives. */
  readonly forYou: number;
}

export interface FeeQuestion {
  readonly price: number;
  readonly fees: readonly FeeModel[];
  readonly subCategory: SubCategoryModel | null;
  readonly voucher: VoucherModel | null;
  /** A saved product, which may bring a promotion of its own. */
  readonly product: ProductModel | null;
  readonly saleType: SaleTypeEnum;
}

/** Nothing when no band holds the price. */
export function countFee({ price, fees, subCategory, voucher, product, saleType }: FeeQuestion): ConsignFee | null {
  const band = feeBandOf(fees, price);
  if (!band) return null;
  const fee = band.type === "fixed" ? Math.trunc(band.fee) : round((price * band.fee) / 100);
  const owed = categoryFee(price, fee, subCategory);
  const promotion = promotionOf(product) ?? (voucher && { rate: voucher.rate, type: voucher.discountType });
  const discount = promotion ? (promotion.type === "percentage" ? (owed * promotion.rate) / 100 : promotion.rate) : 0;

  // a flat promotion takes the fee's place
  const due = promotion?.type === "flat" ? Math.trunc(discount) : round(owed - discount);
  const finalFee = saleType === "regular" ? due : 0;
  return { fee, finalFee, discount, forYou: price - finalFee };
}

/** The same for what the seller relies on: a failure says why there is none. */
export function certainFee(question: FeeQuestion): ConsignFee {
  const fee = countFee(question);
  if (fee) return fee;
  throw new UserFacingError(unknownFee);
}
export const unknownFee = "Fee untuk harga ini belum tersedia. Coba harga lain ya.";

export const feeBandOf = (fees: readonly FeeModel[], price: number) =>
  fees.find(({ min, max }) => min <= price && price <= max);

/** Some categories lower the fee, or have one of their own. */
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

/** Halves go away from zero. */
const round = (amount: number) => Math.sign(amount) * Math.round(Math.abs(amount));

/** "Fee 10%!" or "Fee 5K!": what a category promises. */
export function feeDiscountLabel(rate: number | null, type: string | null): string {
  const amount = rate ?? 0;
  if (type === "percentage") return `Fee ${numberToText(amount)}%!`;
  return type === "flat" ? `Fee ${Math.trunc(amount / 1000)}K!` : formatRupiah(round(amount));
}
