import ShareIcon from "icon:share-network";
import { CountBadgeIcon } from "@/ui/content/CountBadge";
import type { ProductModel } from "./product.model";
import { shareProduct } from "./shareProduct";

/** The share button in the header of a page about one product. */
export function ShareButton({ product }: { product: ProductModel }) {
  return <CountBadgeIcon icon={ShareIcon} label="Share" iconSize={20} onPress={() => shareProduct(product)} />;
}
