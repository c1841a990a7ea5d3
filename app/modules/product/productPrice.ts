import type { Amount } from "@/core/money";
import type { ProductModel } from "./product.model";
import type { ProductVariant } from "./productVariant.model";

export interface ProductPrice {
  /** What the buyer pays. */
  readonly price: Amount;
  /** Only for a reduced price. */
  readonly reduction: { readonly initialPrice: number; readonly cut: number; readonly percent: number } | null;
}

/** The price of the chosen variant, or of a product without one. A variant doesn't share in the product's own cut. */
export function priceOf(product: ProductModel, variant: ProductVariant | null): ProductPrice {
  const full = variant?.price ?? product.price;
  const percent = variant?.discountPercentage ?? product.discount ?? 0;
  if (variant) return reduced(variant.discountPrice ?? full, full, percent);
  return product.priceDownChange > 0 ? reduced(full, product.priceDown ?? full, percent) : reduced(full, full, 0);
}

function reduced(price: Amount, initialPrice: Amount, knownPercent: number): ProductPrice {
  if (price === null || initialPrice === null) return { price, reduction: null };
  const cut = initialPrice - price;
  const percent = knownPercent || Math.round((100 * cut) / initialPrice);
  return { price, reduction: cut > 0 ? { initialPrice, cut, percent } : null };
}
