import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { handedOver, type Page } from "@/core/page";
import { pictureUrl } from "@/ui/pictureUrl";
import { setLastseenProduct } from "./lastSeenProducts";

/** What the card knows of its product. */
interface TappedProduct {
  productId: number;
  imageUrl: string | null | undefined;
  name?: string | null;
  productType?: string | null;
  /** The variant that the card stands for. */
  productVariantId?: number | null;
}
const tapped = handedOver<TappedProduct>();

/** The tap on a product in any list. Nobody waits for the list of seen products, nor does its failure matter. */
export function openProductFromCard(product: TappedProduct) {
  const { productId, imageUrl, productType, productVariantId } = product;
  setLastseenProduct(productId, pictureUrl(imageUrl) ?? "").catch((error) => logError("setLastseenProduct", error));
  const { entry } =
    productType === "account_item"
      ? pushNamedRoute("product-account-item", { product_id: productId })
      : pushNamedRoute("product", { product_id: productId, product_variant_id: productVariantId });
  tapped.to(entry, product);
}

/** What the card knew whose tap opened this page, to be shown at once; nothing after a link. */
export const tappedProductOf = (page: Page): TappedProduct | undefined => tapped.at(page);
