import { apiPost } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";

/** Puts a product, or one of its variants, into the cart. The server decides how many pieces. */
export async function addToCart(productId: number, productVariantId: number | null): Promise<void> {
  const fields: Record<string, string> = { product_id: String(productId), is_checked: "1" };
  if (productVariantId !== null) fields.product_variant_id = String(productVariantId);
  (await apiPost("/cart", { headers: authorizedHeaders, handleError: true, fields })).confirm();
}
