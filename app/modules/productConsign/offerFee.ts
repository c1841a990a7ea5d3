import type { FeeModel } from "@/modules/consign/consign.model";
import { feeBandOf } from "@/modules/consign/consignFee";
import type { ProductModel } from "@/modules/product/product.model";

/**
 * Returns the fee for a price from the staff's offer. Only the product's own promotion counts, and nothing is rounded.
 * Null if no fee band contains the price.
 */
export function offerFee(fees: readonly FeeModel[], product: ProductModel, price: number): number | null {
  const band = feeBandOf(fees, price);
  if (!band) return null;
  const fee = band.type === "fixed" ? band.fee : (band.fee * price) / 100;
  const discount = product.rateDiscountFee ?? 0;
  switch (product.rateDiscountType) {
    case "nominal":
      return Math.max(0, fee - discount);
    case "percentage":
      return Math.max(0, fee - (fee * discount) / 100);
    case "flat":
      return discount;
    default:
      return fee;
  }
}
