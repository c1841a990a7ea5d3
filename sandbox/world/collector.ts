import type { Product } from "./products";
import type { Store } from "./stores";
import type { User } from "./users";
import type { CartLine } from "./world";

/**
 * The demo collector's cart: five products from each of forty stores, with several problems. The last three lines of
 * the first store are a product that was removed from the marketplace, a product with less stock than the line's
 * quantity, and a product whose price rises when it is ordered. The second store has no courier.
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
