import { realText } from "@/core/record";

/**
 * The sort orders of product lists. The filter sheet offers the entries that have a label, in this order. The sort
 * sheet has its own lists. `key` is the server's name for a sort order; see also `certifiedSortKeyOf`.
 */
export const feedFilters = {
  newest: { label: "Terbaru", key: "newest" },
  highest: { label: "Harga Tertinggi", key: "highprice" },
  lowest: { label: "Harga Terendah", key: "lowprice" },
  ready: { label: "Ready Stock", key: "ready" },
  sold: { label: "Sold Out", key: "soldout" },
  recommendation: { label: "", key: "reccomendation" },
  review: { label: "Review", key: "review" },
  bestSeller: { label: "Best Seller", key: "best-seller" },
  alphabetically: { label: "Abjad A-Z", key: "alphabetically" },
} as const;
export type FeedFilter = keyof typeof feedFilters;

export const shippingFilters = {
  reguler: { label: "Reguler", key: "economic" },
  nextDay: { label: "Next Day", key: "nextday" },
  instant: { label: "Instant", key: "instant" },
  sameDay: { label: "Same Day", key: "sameday" },
  cargo: { label: "Kargo", key: "cargo" },
} as const;
export type ShippingFilter = keyof typeof shippingFilters;

export const storeTypeFilters = {
  nonRegistered: { label: "Non Registered", key: "0" },
  registered: { label: "Registered", key: "1" },
} as const;
export type StoreTypeFilter = keyof typeof storeTypeFilters;

export const sortKeyOf = (filter: FeedFilter): string => feedFilters[filter].key;

/** Returns the key of a sort order for the lists of certified stores, where three orders have a second key. */
export const certifiedSortKeyOf = (filter: FeedFilter): string =>
  filter === "highest" || filter === "lowest" || filter === "recommendation" ? filter : sortKeyOf(filter);

/** The search words, filters and sort order of a product list. A missing or empty field filters nothing. */
export interface FeedRequest {
  readonly words?: string | null;
  readonly categoryId?: number | null;
  /** In rupiah; 0 means no limit. */
  readonly minPrice?: number | null;
  readonly maxPrice?: number | null;
  /** The `key` of a sort order in `feedFilters`, or "desc" for the newest products first. */
  readonly sort?: string | null;
  /**
   * The sort order of lists that don't set `sort`: the products of a location, for which the server expects this field,
   * and the products of all certified stores.
   */
  readonly filter?: FeedFilter | null;
  readonly storeType?: StoreTypeFilter | null;
  readonly shipping?: ShippingFilter | null;
  readonly conditionId?: number | null;
  /** The minimum number of stars. */
  readonly rating?: string | null;
  readonly cityIds?: readonly number[] | null;
  readonly isCertified?: boolean;
  readonly storeId?: number | null;
  readonly storefrontId?: number | null;
}

/** Builds the query of the general feed, which takes prices as whole numbers. */
export function buildFeedQuery(page: number, request: FeedRequest): Record<string, string> {
  return withoutBlanks({
    ...common(page, request),
    category_id: request.categoryId,
    min: Math.trunc(request.minPrice ?? 0),
    max: request.maxPrice ? Math.trunc(request.maxPrice) : null,
    registered: request.storeType && storeTypeFilters[request.storeType].key,
    type: request.shipping && shippingFilters[request.shipping].key,
    condition: request.conditionId,
    filter: request.filter && sortKeyOf(request.filter),
    rating: request.rating,
    is_certified: request.isCertified ? 1 : 0,
    store_id: request.storeId,
    storefront: request.storefrontId,
  });
}

/** Builds the query of the certified stores' products. The id of a single store belongs in the path instead. */
export function buildCertifiedFeedQuery(page: number, request: FeedRequest): Record<string, string> {
  const { sort = request.filter && certifiedSortKeyOf(request.filter) } = request;
  return withoutBlanks({
    ...common(page, { ...request, sort }),
    min: typeof request.minPrice === "number" ? realText(request.minPrice) : null,
    max: request.maxPrice ? realText(request.maxPrice) : null,
    condition: request.conditionId,
    // the server wants type "feed", except for a single store's products without search words
    type: request.storeId && !request.words ? null : "feed",
    storefront: request.storefrontId,
  });
}

/** Builds the query of a brand's product list, which has its own path in the API. */
export function buildCategoryFeedQuery(page: number, request: FeedRequest): Record<string, string> {
  return withoutBlanks({
    ...common(page, request),
    category_id: request.categoryId,
    min: realText(request.minPrice ?? 0),
    max: request.maxPrice ? realText(request.maxPrice) : null,
    registered: request.storeType && storeTypeFilters[request.storeType].key,
    type: request.shipping && shippingFilters[request.shipping].key,
    rating: request.rating,
  });
}

const common = (page: number, { words, sort, cityIds }: FeedRequest) => ({
  page,
  paginate: 20,
  curated: 0,
  search: words,
  ...(sort === "desc" ? { orderBy: "DESC" } : { sort_price: sort }),
  region: cityIds?.join(","),
});

function withoutBlanks(query: Readonly<Record<string, string | number | null | undefined>>): Record<string, string> {
  const given = Object.entries(query).filter(([, value]) => value !== "" && value !== null && value !== undefined);
  return Object.fromEntries(given.map(([key, value]) => [key, String(value)]));
}
