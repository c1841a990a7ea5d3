import type { Category } from "./categories";
import type { Product } from "./products";
import type { Store } from "./stores";
import { DAY } from "./time";

/** A group of products that a seller shows under a name and a picture. */
export interface Showcase {
  id: number;
  store: Store;
  name: string;
  picture: string;
  products: Set<Product>;
  createdAt: number;
}

/** Creates a showcase for each category of which a store sells several products. */
export function firstShowcases(products: Iterable<Product>, now: number): Map<number, Showcase> {
  const shelves = new Map<Store, Map<Category, Product[]>>();
  for (const product of products) {
    if (!product.store) continue;
    const ofStore = shelves.get(product.store) ?? new Map<Category, Product[]>();
    shelves.set(product.store, ofStore.set(product.category, [...(ofStore.get(product.category) ?? []), product]));
  }
  const showcases = new Map<number, Showcase>();
  for (const [store, ofStore] of shelves) {
    for (const [category, wares] of ofStore) {
      const picture = wares.find(({ pictures }) => pictures.length)?.pictures[0]?.path;
      if (wares.length < 2 || !picture) continue;
      const id = showcases.size + 1;
      const createdAt = now - id * DAY;
      showcases.set(id, { id, store, name: category.name, picture, products: new Set(wares), createdAt });
    }
  }
  return showcases;
}
