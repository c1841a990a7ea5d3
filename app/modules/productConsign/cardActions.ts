import type { ProductModel } from "../product/product.model";
import { isHandedIn, productStatusOf } from "./productStatus";

/** Where a seller looks at his products: what he has not handed in, what is for sale, and what became of the rest. */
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
  /** Behind "Lainnya". */
  readonly menu: readonly CardAction[];
}

/** What a product's card offers. Photos that have not arrived come first, where no form will bring them anyway. */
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

export const isSoldOut = ({ stock }: ProductModel) => (stock ?? 0) < 1;
