import { isWithin } from "./categories";
import type { Product } from "./products";
import type { DeliveryType } from "./stores";

/** What a list of products can be asked for. Everything that is set must hold. */
export interface ProductSearch {
  words?: string;
  category?: number;
  /** Bounds in rupiah; 0 is none. */
  min?: number;
  max?: number;
  condition?: number;
  cities?: readonly number[];
  rating?: number;
  /** Whether the seller has registered their identity. */
  isRegistered?: boolean;
  delivery?: DeliveryType;
  isCertified?: boolean;
  isCurated?: boolean;
  store?: number;
  /** What a store has put into one showcase. */
  showcase?: ReadonlySet<Product>;
  stock?: "ready" | "sold";
  order?: ProductOrder;
}

export type ProductOrder = keyof typeof orders;

const orders = {
  newest: (one: Product, other: Product) => other.approvedAt - one.approvedAt,
  highest: (one: Product, other: Product) => other.price - one.price,
  lowest: (one: Product, other: Product) => one.price - other.price,
  recommendation: (one: Product, other: Product) =>
    Number(other.isCurated) - Number(one.isCurated) || other.views - one.views,
  review: (one: Product, other: Product) => other.rating - one.rating || other.reviews - one.reviews,
  bestSeller: (one: Product, other: Product) => other.sold - one.sold,
  alphabetically: (one: Product, other: Product) => one.title.localeCompare(other.title, "id"),
};

/** The products that fit, in the order asked for; without one, those that fit the words best come first. */
export function searchProducts(products: Iterable<Product>, search: ProductSearch): Product[] {
  const words = wordsOf(search.words ?? "");
  // Signs alone, such as an emoji, name no product; blanks alone ask for nothing.
  if (!words.length && search.words?.trim()) return [];

  const inOrder = orders[search.order ?? "newest"];
  return [...products]
    .filter((product) => fits(product, search))
    .map((product) => ({ product, match: matchOf(product, words) }))
    .filter(({ match }) => match > 0)
    .sort(
      (one, other) =>
        (search.order ? 0 : other.match - one.match) ||
        inOrder(one.product, other.product) ||
        one.product.id - other.product.id,
    )
    .map(({ product }) => product);
}

function fits(product: Product, search: ProductSearch): boolean {
  const { category, min, max, condition, cities, rating, delivery, store, showcase, stock } = search;
  return (
    (!product.isInStoreOnly || !!store) &&
    (!showcase || showcase.has(product)) &&
    (!category || isWithin(product.category, category)) &&
    (!min || product.price >= min) &&
    (!max || product.price <= max) &&
    (!condition || product.condition === condition) &&
    (!cities || cities.includes(product.city.id)) &&
    (!rating || product.rating >= rating) &&
    (!delivery || !!product.store?.deliveries.includes(delivery)) &&
    (!store || product.store?.id === store) &&
    (!stock || product.stock > 0 === (stock === "ready")) &&
    (!search.isCurated || product.isCurated) &&
    (!search.isCertified || !!product.store?.isCertified) &&
    (search.isRegistered === undefined || (product.store?.owner.identity === 1) === search.isRegistered)
  );
}

/** 0 when a word is missing; more when the words stand in the title, and most when it begins with them. */
function matchOf(product: Product, words: string[]): number {
  if (!words.length) return 1;
  const title = searchable(product.title);
  const about = searchable(
    [product.category.name, product.category.parent?.name, product.game?.name, product.city.name].join(" "),
  );
  if (!words.every((word) => title.includes(` ${word}`) || about.includes(` ${word}`))) return 0;
  if (title.startsWith(` ${words.join(" ")}`)) return 4;
  return words.every((word) => title.includes(` ${word}`)) ? 3 : 2;
}

function wordsOf(text: string): string[] {
  return searchable(text).trim().split(" ").filter(Boolean);
}

/** Lower case, without accents and signs, a blank before each word. */
function searchable(text: string): string {
  const plain = text.normalize("NFKD").replace(/\p{M}/gu, "").toLowerCase();
  return ` ${plain.replace(/[^\p{L}\p{N}]+/gu, " ").trim()}`;
}
