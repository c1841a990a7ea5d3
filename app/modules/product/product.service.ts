import { apiGet, nullIfGone } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { session } from "@/core/session";
import { ProductModel } from "./product.model";
import { ProductVariantModel } from "./productVariant.model";

/** Loads a product. For a member, the response also says whether it is on their wishlist, and what they have bid. */
export async function getDetailProduct(id: number, signal?: AbortSignal): Promise<ProductModel> {
  const response = session.isLoggedIn
    ? await apiGet(`/feed/${id}`, { signal })
    : await apiGet(`/feed/public/${id}`, { headers: publicHeaders, signal });
  return response.data(ProductModel);
}

/**
 * Loads the variants of a product. For a product without variants, the server may answer with 404, or with an empty
 * list in place of an empty object.
 */
export async function getProductVariant(productId: number, signal: AbortSignal): Promise<ProductVariantModel> {
  const response = await nullIfGone(apiGet(`/feed/${productId}/product-variant`, { signal }));
  const known = response?.data() ?? [];
  return Array.isArray(known) && !known.length ? ProductVariantModel() : ProductVariantModel.fromJson(known);
}
