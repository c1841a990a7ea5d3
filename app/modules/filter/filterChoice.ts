import { type FeedFilter, type FeedRequest, feedFilters, sortKeyOf } from "./productQuery";

/** The part of a request that the filter sheet sets: `{ ...request, ...choice }`. */
export type FilterChoice = Required<
  Pick<FeedRequest, "sort" | "cityIds" | "minPrice" | "maxPrice" | "conditionId" | "shipping" | "storeType" | "rating">
>;

/** Returns the current filters and sort order of a list, with which its filter sheet opens. */
export function choiceIn(request: FeedRequest | null): FilterChoice {
  const { cityIds, minPrice, maxPrice, conditionId, shipping, storeType, rating } = request ?? {};
  return {
    sort: sortKeyOf(orderIn(request)),
    cityIds: cityIds ?? null,
    minPrice: minPrice ?? null,
    maxPrice: maxPrice ?? null,
    conditionId: conditionId ?? null,
    shipping: shipping ?? null,
    storeType: storeType ?? null,
    rating: rating ?? null,
  };
}

/** Returns the current sort order of a list. */
export function orderIn(request: FeedRequest | null): FeedFilter {
  const orders = Object.keys(feedFilters) as FeedFilter[];
  return request?.filter ?? orders.find((order) => sortKeyOf(order) === request?.sort) ?? "newest";
}

/** Whether the request has one of the filters that the filter sheet sets. The sort order doesn't count. */
export function isNarrowed(request: FeedRequest | null): boolean {
  const { sort, cityIds, ...others } = choiceIn(request);
  return !!cityIds?.length || Object.values(others).some(Boolean);
}
export const isReordered = (request: FeedRequest | null) => orderIn(request) !== "newest";
