import { read } from "@/core/blocs";
import type { AdditionalDataModel, ProductModel } from "@/modules/product/product.model";
import { kindOf } from "@/modules/product/productKind";
import { CheckoutBloc, CheckoutEvent } from "./checkout.bloc";
import { quantityRange } from "./quantityRange";

/** The fields of a product that `buyNow` needs. */
export type ProductForSale = Pick<ProductModel, "id" | "type" | "stock"> & Partial<Pick<ProductModel, "minimumBuy">>;

interface Purchase {
  readonly product: ProductForSale;
  readonly productVariantId?: number | null;
  /** Whether the product may have variants that the buyer has not been asked about yet. */
  readonly isChoiceOpen?: boolean;
  /** The buyer's answers to the seller's questions about a game item. */
  readonly additionalData?: readonly AdditionalDataModel[];
}

/**
 * Starts the purchase of a product. Resolves when the next page is open or the start has failed, not when the purchase
 * is complete.
 */
export function buyNow(purchase: Purchase): Promise<void> {
  const { product, productVariantId = null, isChoiceOpen = false, additionalData = [] } = purchase;
  const { id: productId, minimumBuy = null, stock } = product;
  const qty = quantityRange(minimumBuy, stock).min;
  const event =
    kindOf(product) === "accountItem"
      ? CheckoutEvent.preCheckoutAccountItem({ productId, additionalData })
      : CheckoutEvent.getDetailCheckout({ productId, productVariantId, qty, isChoiceOpen });
  return read(CheckoutBloc).add(event);
}
