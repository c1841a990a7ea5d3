import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { pictureUrl } from "@/ui/pictureUrl";
import { setLastseenProduct } from "./lastSeenProducts";

interface TappedProduct {
  productId: number;
  imageUrl: string | null | undefined;
  productType?: string | null;
}

/** The tap on a product in any list. Nobody waits for the list of seen products, nor does its failure matter. */
export function openProductFromCard({ productId, imageUrl, productType }: TappedProduct) {
  setLastseenProduct(productId, pictureUrl(imageUrl) ?? "").catch((error) => logError("setLastseenProduct", error));
  pushNamedRoute(productType === "account_item" ? "product-account-item" : "product", { product_id: productId });
}
