import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { type Page, pageData } from "@/core/page";
import { pictureUrl } from "@/ui/pictures/pictureUrl";
import { setLastseenProduct } from "./lastSeenProducts";

/** The product data that the tapped card already has. */
interface TappedProduct {
  productId: number;
  imageUrl: string | null | undefined;
  name?: string | null;
  productType?: string | null;
  /** The variant that the card shows. */
  productVariantId?: number | null;
}
const tapped = pageData<TappedProduct>();

/** Opens the product of a tapped card. Storing it in the list of seen products runs in the background and may fail. */
export function openProductFromCard(product: TappedProduct) {
  const { productId, imageUrl, productType, productVariantId } = product;
  setLastseenProduct(productId, pictureUrl(imageUrl) ?? "").catch((error) => logError("setLastseenProduct", error));
  const { entry } =
    productType === "account_item"
      ? pushNamedRoute("product-account-item", { product_id: productId })
      : pushNamedRoute("product", { product_id: productId, product_variant_id: productVariantId });
  tapped.to(entry, product);
}

/** Returns the data from the tapped card, to be shown at once; undefined after a link or a reload. */
export const tappedProductOf = (page: Page): TappedProduct | undefined => tapped.at(page);
