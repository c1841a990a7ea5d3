import { apiGet } from "@/core/api";
import { authorizedHeaders, defaultHeaders } from "@/core/headers";
import { session } from "@/core/session";
import { ProductModel } from "./product.model";
import { ProductVariantModel } from "./productVariant.model";

/** A member's answer also knows his wishes and bids. */
export async function getDetailProduct(id: number, signal: AbortSignal): Promise<ProductModel> {
  const answer = session.isLoggedIn
    ? await apiGet(`/feed/${id}`, { headers: authorizedHeaders, signal })
    : await apiGet(`/feed/public/${id}`, { headers: defaultHeaders, signal });
  return answer.data(ProductModel);
}

/** What can be chosen of a product; nothing for one without variants. */
export async function getProductVariant(productId: number, signal: AbortSignal): Promise<ProductVariantModel> {
  return (await apiGet(`/feed/${productId}/product-variant`, { headers: authorizedHeaders, signal })).data(
    ProductVariantModel,
  );
}
