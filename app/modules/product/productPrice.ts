import type { Amount } from "@/core/money";
import type { ProductModel } from "./product.model";
import type { ProductVariant } from "./productVariant.model";

export interface ProductPrice {
  /** The price that the buyer pays. */
  readonly price: Amount;
  /** Null if the price is not reduced. */
  readonly reduction: { readonly initialPrice: number; readonly cut: number; readonly percent: number } | null;
}

/** Returns the price of the chosen variant, or of the product. A variant shows only a reduction of its own. */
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
