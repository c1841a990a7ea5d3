import { isWithin } from "./categories";
import type { Product } from "./products";
import type { DeliveryType } from "./stores";

/** The filters of a product list. A product must match all that are set. */
export interface ProductSearch {
  words?: string;
  category?: number;
  /** The price range in rupiah. 0 means no limit. */
  min?: number;
  max?: number;
  condition?: number;
  cities?: readonly number[];
  rating?: number;
  /** Whether the seller's identity is verified. */
  isSellerVerified?: boolean;
  delivery?: DeliveryType;
  isCertified?: boolean;
  isCurated?: boolean;
  store?: number;
  /** The products of one showcase. */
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

/**
 * Returns the products that match all filters, in the given order. Without an order, the products that match the words
 * best come first.
 */
export function searchProducts(products: Iterable<Product>, search: ProductSearch): Product[] {
  const words = wordsOf(search.words ?? "");
  // A search for nothing but symbols, such as an emoji, finds no product. A search for spaces finds all products.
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
    (search.isSellerVerified === undefined || (product.store?.owner.identity === 1) === search.isSellerVerified)
  );
}

/**
 * How well the words match: 0 if a word is missing, 1 if the search has no words, 2 if some words are only in the
 * category, game or city, 3 if all are in the title, and 4 if the title begins with them.
 */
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

/** Returns the text in lower case, without accents and punctuation, and with a space before each word. */
function searchable(text: string): string {
  const plain = text.normalize("NFKD").replace(/\p{M}/gu, "").toLowerCase();
  return ` ${plain.replace(/[^\p{L}\p{N}]+/gu, " ").trim()}`;
}
