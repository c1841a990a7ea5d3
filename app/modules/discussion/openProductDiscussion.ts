import { pushNamedRoute } from "@/core/navigator";

/** The way to all that people ask about a product; anybody may read it. */
export const openProductDiscussion = (productId: number) => pushNamedRoute("discussion", { product_id: productId });
