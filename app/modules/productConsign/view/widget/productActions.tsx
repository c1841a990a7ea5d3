/*
 * Turns the action chosen on a product's card into navigation or a sheet. Actions that need
 * another page are handled one by one; the rest are looked up in a table of sheets that all take
 * the product as their only prop.
 */
import { pushNamedRoute } from "@/core/navigator";
import { openProductFromCard } from "@/modules/product/openProductFromCard";
import type { ProductModel } from "@/modules/product/product.model";
import { openSales } from "@/modules/transaction/openOrderLists";
import { showBottomSheetView } from "@/ui/popups/sheet";
import type { CardAction, SellerList } from "../../cardActions";
import { openProductForEdit } from "../../openProductForEdit";
import {
  DeleteProductSheet,
  EditStockSheet,
  EditWeightPackagingSheet,
  LowerPriceSheet,
  MarkAsSoldSheet,
  RepostSheet,
} from "./changeSheets";

/**
 * Keyed by action. An action without its own case in `runAction` needs an entry here, or the
 * lookup there fails the strict type check.
 */
const sheets = {
  delete: DeleteProductSheet,
  downprice: LowerPriceSheet,
  markAsSold: MarkAsSoldSheet,
  repost: RepostSheet,
  stock: EditStockSheet,
  weight: EditWeightPackagingSheet,
};

/** Runs an action from a product's card. */
export function runAction(action: CardAction, list: SellerList, product: ProductModel) {
  switch (action) {
    case "edit":
    case "photos":
      return openProductForEdit(product);
    case "fix":
    case "respond":
      // The same button leads to the staff's offer in the list of submitted products, and to the
      // chat with the staff in the other lists.
      return list === "submitted" ? openOffer(product) : openAdminChat(product);
    case "view": {
      const { id: productId, name, type: productType, images } = product;
      return openProductFromCard({ productId, name, productType, imageUrl: images?.[0]?.imagePath });
    }
    case "sales":
      return openSales();
    default: {
      const ChangeSheet = sheets[action];
      return void showBottomSheetView(() => <ChangeSheet product={product} />);
    }
  }
}

export const openOffer = ({ id }: ProductModel) => void pushNamedRoute("response-consign", { product_id: id });
export const openAdminChat = ({ id }: ProductModel) => void pushNamedRoute("admin-chat", { product_id: id });
