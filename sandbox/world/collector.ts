import type { Product } from "./products";
import type { Store } from "./stores";
import type { User } from "./users";
import type { CartLine } from "./world";

/**
 * The cart of somebody who can't stop: five products of forty stores, and the troubles that a cart can have. At the end
 * of the first store's lines are one that has been removed from the marketplace, one whose stock has sunk below what lies
 * in the cart, and one that gets dearer when it is ordered. The second store has no courier.
 */
export function collectorsCart(user: User, stores: Iterable<Store>, products: Iterable<Product>): CartLine[] {
  const onSale = [...products].filter(({ game, stock, minimumBuy }) => !game && stock >= minimumBuy);
  const shelves = [...stores]
    .map((store) => onSale.filter((product) => product.store === store).slice(0, 5))
    .filter(({ length }) => length === 5)
    .slice(0, 40);
  const [[first, , removed, sunken, dearer] = [], [withoutCourier] = []] = shelves;
  if (!removed || !sunken || !dearer || !withoutCourier?.store) throw new Error("The marketplace is too small");

  dearer.nextPrice = dearer.price + 50_000;
  withoutCourier.store.deliveries = [];
  return shelves.flat().map((product, index) => ({
    id: index + 1,
    user,
    product: product === removed ? { ...removed, id: 1_000_000 + removed.id } : product,
    quantity: product === sunken ? sunken.stock + 1 : product.minimumBuy,
    isChecked: product === first,
  }));
}
