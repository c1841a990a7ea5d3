import { pushNamedRoute } from "@/core/navigator";
import type { ProductModel } from "@/modules/product/product.model";

/** Opens the form for a product that was saved before. */
export function openProductForEdit({ id, isOutright }: ProductModel) {
  pushNamedRoute("consign", { product_id: id, sale_type: isOutright === 1 ? "outright" : "regular" });
}
