import { isHandedIn, isSoldOut, productStatusOf } from "@/modules/consign/productStatus";
import type { ProductModel } from "@/modules/product/product.model";

/** The seller's lists: drafts, products that are or were on sale, and submitted products with their review status. */
export type SellerList = "drafts" | "posted" | "submitted";

export type CardAction =
  | "edit"
  | "delete"
  | "photos"
  | "fix"
  | "respond"
  | "view"
  | "downprice"
  | "repost"
  | "weight"
  | "stock"
  | "markAsSold"
  | "sales";

interface CardActions {
  readonly buttons: readonly CardAction[];
  /** The actions in the menu "Lainnya". */
  readonly menu: readonly CardAction[];
}

/**
 * Returns the actions on a product's card. If photos are missing and the product is handed in (`isHandedIn`), their
 * upload comes first. For a returned product, the form that corrects the product also uploads them.
 */
export function cardActionsOf(product: ProductModel, list: SellerList, { lacksPhotos = false } = {}): CardActions {
  if (list === "drafts") return { buttons: ["edit"], menu: ["delete"] };
  const { buttons, menu } = usualActionsOf(product, list);
  return { buttons: lacksPhotos && isHandedIn(product) ? ["photos", ...buttons] : buttons, menu };
}

function usualActionsOf(product: ProductModel, list: SellerList): CardActions {
  const status = productStatusOf(product);
  if (status === "inactive") return { buttons: ["view", "repost"], menu: [] };

  const answers: Partial<Record<typeof status, CardAction>> = { requestReturn: "fix", adminRequest: "respond" };
  const answer = answers[status];
  const buttons = answer ? [answer] : [];
  if (list === "submitted") return { buttons, menu: [] };

  if (isSoldOut(product)) return { buttons: [...buttons, "view", "repost"], menu: ["sales"] };
  if (status !== "live") return { buttons, menu: [] };
  const isShipped = product.type !== "account_item";
  return { buttons: ["view", "downprice"], menu: [...(isShipped ? ["weight" as const] : []), "stock", "markAsSold"] };
}
