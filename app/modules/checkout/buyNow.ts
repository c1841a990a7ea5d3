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
  /** The buyer's answers to the seller's questions. */
  readonly additionalData?: readonly AdditionalDataModel[];
}

/** Leads to the page where the purchase is completed. Promises the end of the way there, not of the purchase. */
export function buyNow({ product, productVariantId = null, additionalData = [] }: Purchase): Promise<void> {
  const { id: productId, minimumBuy = null, stock } = product;
  const event =
    kindOf(product) === "accountItem"
      ? CheckoutEvent.preCheckoutAccountItem({ productId, additionalData })
      : CheckoutEvent.getDetailCheckout({ productId, productVariantId, qty: quantityRange(minimumBuy, stock).min });
  return read(CheckoutBloc).add(event);
}
