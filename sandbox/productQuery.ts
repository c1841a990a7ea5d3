/*
 * Checks the query parameters of the product lists and translates them into the search that the
 * world's products understand. Two sets of parameters grow from one shared base, for the general
 * list and for certified stores. A request's sort words first have to pass the list of accepted
 * words, then `readProductSearch` looks them up in `meanings`, where a word turns into an order or
 * a stock filter.
 */
import { flag, type Given, type Kind, number, numbers, oneOf, optional, paging, text, whole } from "./contract";
import type { ProductOrder, ProductSearch } from "./world/search";
import { deliveryTypes } from "./world/stores";

const common = {
  ...paging,
  curated: optional(flag),
  search: optional(text),
  min: optional(number),
  max: optional(number),
  condition: optional(whole),
  region: optional(numbers),
  orderBy: optional(oneOf("DESC")),
  storefront: optional(whole),
};
/**
 * A word added here also needs an entry in `meanings`. Without one it's accepted, but changes
 * nothing in the search.
 */
const orders = ["newest", "ready", "soldout", "review", "best-seller", "alphabetically"] as const;

/** How the general list of products can be sorted. `ready` and `soldout` filter by stock instead. */
const order: Kind<string> = oneOf(...orders, "highprice", "lowprice", "reccomendation");
export const productQuery = {
  ...common,
  category_id: optional(whole),
  rating: optional(number),
  registered: optional(flag),
  type: optional(oneOf(...deliveryTypes)),
  is_certified: optional(flag),
  store_id: optional(whole),
  sort_price: optional(order),
  filter: optional(order),
};

/**
 * How the lists of certified stores and of their products can be sorted. Three of the orders have a second name there.
 */
const certifiedOrder: Kind<string> = oneOf(
  ...orders,
  "highprice",
  "lowprice",
  "reccomendation",
  "highest",
  "lowest",
  "recommendation",
);
export const certifiedQuery = { ...common, type: optional(oneOf("feed")), sort_price: optional(certifiedOrder) };

export function readProductSearch(asked: Partial<Given<{ query: typeof productQuery }>>): ProductSearch {
  // `sort_price` stands before `filter`, so it wins when both name an order. With
  // `sort_price=ready` and `filter=lowprice` both count: stock is "ready" and order is "lowest".
  const sorts = [asked.sort_price, asked.filter].map((word = "") => meanings[word]);
  // A false `is_certified` or `curated` becomes undefined, as if it hadn't been asked, while
  // `registered` keeps its false. `orderBy` matters only if neither sort word gives an order:
  // `sort_price=ready` with `orderBy=DESC` finds products in stock, newest first.
  return {
    words: asked.search,
    category: asked.category_id,
    min: asked.min,
    max: asked.max,
    condition: asked.condition,
    cities: asked.region,
    rating: asked.rating,
    isSellerVerified: asked.registered,
    delivery: asked.type,
    isCertified: asked.is_certified || undefined,
    isCurated: asked.curated || undefined,
    store: asked.store_id,
    stock: sorts.find((sort) => sort?.stock)?.stock,
    order: sorts.find((sort) => sort?.order)?.order ?? (asked.orderBy && "newest"),
  };
}

const meanings: Record<string, { order?: ProductOrder; stock?: "ready" | "sold" } | undefined> = {
  newest: { order: "newest" },
  highprice: { order: "highest" },
  highest: { order: "highest" },
  lowprice: { order: "lowest" },
  lowest: { order: "lowest" },
  reccomendation: { order: "recommendation" },
  recommendation: { order: "recommendation" },
  review: { order: "review" },
  "best-seller": { order: "bestSeller" },
  alphabetically: { order: "alphabetically" },
  ready: { stock: "ready" },
  soldout: { stock: "sold" },
};
