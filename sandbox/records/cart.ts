/*
 * Writes the cart as the app shows it, one store at a time with its lines below it. Prices, stock
 * and shipping needs are worked out anew from the product on each call, so a cart line itself
 * holds little more than the choice and the quantity.
 */
import { needsInsurance, needsWoodPacking, priceOf, stockOf } from "../world/products";
import { cityLabel } from "../world/regions";
import type { CartLine, World } from "../world/world";

/** One store of the cart, with the given cart lines. */
export function cartJson(world: World, lines: readonly CartLine[]) {
  // The lines must belong to one store, since the first one speaks for them all. An empty list
  // leaves the store's fields undefined, yet `selected` is true.
  const store = lines[0]?.product.store;
  return {
    id: store?.id,
    name: store?.name,
    profile_picture_path: store?.picture,
    verification_identity_status: store?.owner.identity === 1 ? 2 : 1,
    region_code: store?.district.id,
    city_id: store?.city.id,
    city_name: store && cityLabel(store.city),
    is_certified: Number(!!store?.isCertified),
    selected: lines.every(({ isChecked }) => isChecked),
    product: lines.map((line) => lineJson(world, line)),
  };
}

function lineJson(world: World, line: CartLine) {
  const { id, user, product, variant, quantity, isChecked } = line;
  // The wishlist mark compares the variant too: a wish for another variant of this product gives
  // 0.
  return {
    id: product.id,
    store_id: product.store?.id,
    name: product.title,
    price: priceOf(line),
    // A product that was removed from the marketplace can still be in a cart.
    stock: world.products.has(product.id) ? stockOf(line) : 0,
    link: null,
    count_sale: product.sold,
    fee: 0,
    imageable_path: product.pictures[0]?.path ?? null,
    cart_id: id,
    is_insurance: Number(needsInsurance(product)),
    is_wood_packing: Number(needsWoodPacking(product)),
    is_wishlist: Number(
      world.wishes.some((wish) => wish.user === user && wish.product === product && wish.variant === variant),
    ),
    is_checked: Number(isChecked),
    qty: quantity,
    product_variant_id: variant ?? null,
    minimum_buy: product.minimumBuy,
  };
}
