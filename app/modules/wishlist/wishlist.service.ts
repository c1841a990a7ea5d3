import { apiGet, apiPost, orFindOut, unlessRefused } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import type { ListPage } from "@/core/paging";
import { list, model, record } from "@/core/record";
import { getDetailProduct, getProductVariant } from "../product/product.service";
import { type WishlistModel, wishlistRowFromJson } from "./wishlist.model";

/** The newest wishes first. The page after the last one is empty. */
export async function getWishlistProducts(
  page: number,
  _: true,
  signal: AbortSignal,
): Promise<ListPage<WishlistModel>> {
  const answer = await apiGet("/wishlist", { headers: authorizedHeaders, query: { page, paginate: 10 }, signal });
  return { items: answer.data(model(WishlistPage))?.data ?? [], isLast: false };
}
const Row = { read: wishlistRowFromJson, write: (wish: WishlistModel) => wish.toJSON() };
const WishlistPage = record("WishlistPage", { data: list(Row, { required: true }) });

export interface Wish {
  readonly productId: number;
  readonly productVariantId: number | null;
  /** Whether it shall be on the list. */
  readonly isWishlisted: boolean;
}

/**
 * Puts a product, or one of its variants, on the wishlist or takes it off. The server has one call for both, which would
 * undo what another phone has done already.
 */
export async function setWishlisted(wish: Wish, signal: AbortSignal): Promise<true> {
  if ((await isOnWishlist(wish, signal)) === wish.isWishlisted) return true;
  return orFindOut(toggle(wish), async () => (await isOnWishlist(wish, signal)) === wish.isWishlisted || undefined);
}

async function toggle({ productId, productVariantId }: Wish): Promise<true> {
  const path = productVariantId === null ? `/wishlist/${productId}` : `/wishlist/${productId}/${productVariantId}`;
  (await apiPost(path, { headers: authorizedHeaders, handleError: true, asSnackBar: true })).confirm();
  return true;
}

/**
 * Nothing where the server says nothing of it, as when the product or its variant is gone, or no longer shown to buyers:
 * then only the list still knows, and nobody can wish for it anew.
 */
async function isOnWishlist({ productId, productVariantId }: Wish, signal: AbortSignal): Promise<boolean | undefined> {
  if (productVariantId === null) {
    const product = await unlessRefused(getDetailProduct(productId, signal));
    return product?.isWishlist == null ? undefined : product.isWishlist === 1;
  }
  const found = await unlessRefused(getProductVariant(productId, signal));
  const variant = found?.productVariants.find(({ id }) => id === productVariantId);
  return variant && variant.isWishlist === 1;
}
