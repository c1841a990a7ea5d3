import { apiGet } from "@/core/api";
import { authorizedHeaders, defaultHeaders } from "@/core/headers";
import { session } from "@/core/session";
import { ProductModel } from "./product.model";
import { ProductVariantModel } from "./productVariant.model";

/** A member's answer also knows his wishes and bids. The user hears of a failure only if he waits for the product. */
export async function getDetailProduct(id: number, signal: AbortSignal, { handleError = true } = {}) {
  const answer = session.isLoggedIn
    ? await apiGet(`/feed/${id}`, { headers: authorizedHeaders, handleError, signal })
    : await apiGet(`/feed/public/${id}`, { headers: defaultHeaders, handleError, signal });
  return answer.data(ProductModel);
}

export async function getProductVariant(productId: number, signal: AbortSignal): Promise<ProductVariantModel> {
  return (await apiGet(`/feed/${productId}/product-variant`, { headers: authorizedHeaders, signal })).data(
    ProductVariantModel,
  );
}
