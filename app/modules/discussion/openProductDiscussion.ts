import { pushNamedRoute } from "@/core/navigator";

/** Opens the discussion about a product, which guests can read, too. */
export const openProductDiscussion = (productId: number) => pushNamedRoute("discussion", { product_id: productId });
