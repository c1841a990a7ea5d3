import { apiGet, apiPost, nullIfRefused, resolveOutcome } from "@/core/api";
import type { ListPage } from "@/core/paging";
import { list, model, record } from "@/core/record";
import { getDetailProduct, getProductVariant } from "@/modules/product/product.service";
import { type WishlistModel, wishlistRowFromJson } from "./wishlist.model";

/** Loads one page of results of the wishlist, newest entries first. The page after the last entry is empty. */
export async function getWishlistProducts(
  page: number,
  _: true,
  signal: AbortSignal,
): Promise<ListPage<WishlistModel>> {
  const response = await apiGet("/wishlist", { query: { page, paginate: 10 }, signal });
  return { items: response.data(model(WishlistRows))?.data ?? [], isLast: false };
}
const Row = { read: wishlistRowFromJson, write: (wish: WishlistModel) => wish.toJSON() };
const WishlistRows = record("WishlistRows", { data: list(Row, { required: true }) });

export interface Wish {
  readonly productId: number;
  readonly productVariantId: number | null;
  /** Whether the product should be on the wishlist after the change. */
  readonly isWishlisted: boolean;
}

/**
 * Adds a product or one of its variants to the wishlist, or removes it. The API can only toggle, so the current state
 * is read first: if another phone has made the same change already, the request would undo it.
 */
export async function setWishlisted(wish: Wish, signal: AbortSignal): Promise<true> {
  if ((await isOnWishlist(wish, signal)) === wish.isWishlisted) return true;
  return resolveOutcome(
    toggle(wish),
    async () => (await isOnWishlist(wish, signal)) === wish.isWishlisted || undefined,
  );
}

async function toggle({ productId, productVariantId }: Wish): Promise<true> {
  const path = productVariantId === null ? `/wishlist/${productId}` : `/wishlist/${productId}/${productVariantId}`;
  (await apiPost(path, { handleError: true, asSnackBar: true })).confirm();
  return true;
}

/**
 * Returns whether a product or variant is on the wishlist; undefined if the server doesn't say, as for a product or
 * variant that is gone or hidden from buyers. Such a product can be removed from the wishlist, but not added any more.
 */
async function isOnWishlist({ productId, productVariantId }: Wish, signal: AbortSignal): Promise<boolean | undefined> {
  if (productVariantId === null) {
    const product = await nullIfRefused(getDetailProduct(productId, signal));
    return product?.isWishlist == null ? undefined : product.isWishlist === 1;
  }
  const found = await nullIfRefused(getProductVariant(productId, signal));
  const variant = found?.productVariants.find(({ id }) => id === productVariantId);
  return variant && variant.isWishlist === 1;
}
