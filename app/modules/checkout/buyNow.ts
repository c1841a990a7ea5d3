import { read } from "@/core/blocs";
import { kindOf } from "../product/bottomBar";
import type { AdditionalDataModel, ProductModel } from "../product/product.model";
import { CheckoutBloc, CheckoutEvent } from "./checkout.bloc";
import { quantityRange } from "./quantityRange";

/** What must be known of a product to buy it at once. */
export type ProductForSale = Pick<ProductModel, "id" | "type" | "stock"> & Partial<Pick<ProductModel, "minimumBuy">>;

interface Purchase {
  readonly product: ProductForSale;
  readonly productVariantId?: number | null;
  /** Nobody has asked yet whether there are variants to choose from. */
  readonly isChoiceOpen?: boolean;
  /** The buyer's answers to the seller's questions. */
  readonly additionalData?: readonly AdditionalDataModel[];
}

/** Leads to the page where the purchase is completed. Promises the end of the way there, not of the purchase. */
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
