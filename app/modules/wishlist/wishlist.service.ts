import { apiGet, apiPost } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import type { ListPage } from "@/core/paging";
import { list, record } from "@/core/record";
import { WishlistModel } from "./wishlist.model";

/** The newest wishes first. The page after the last one is empty. */
export async function getWishlistProducts(
  page: number,
  _: true,
  signal: AbortSignal,
): Promise<ListPage<WishlistModel>> {
  const answer = await apiGet("/wishlist", { headers: authorizedHeaders, query: { page, paginate: 10 }, signal });
  return { items: answer.data(WishlistPage).data, isLast: false };
}
const WishlistPage = record("WishlistPage", { data: list(WishlistModel, { required: true }) });

/** Puts a product, or one of its variants, on the wishlist, or takes it off when it is there. */
export async function toggleWishlist(productId: number, productVariantId: number | null): Promise<void> {
  const path = productVariantId === null ? `/wishlist/${productId}` : `/wishlist/${productId}/${productVariantId}`;
  (await apiPost(path, { headers: authorizedHeaders, handleError: true, asSnackBar: true })).confirm();
}
