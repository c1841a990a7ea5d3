import { type FeedFilter, type FeedRequest, feedFilters, sortKeyOf } from "../feed/feedQuery";

/** The part of a request that the filter sheet decides: `{ ...request, ...choice }`. */
export type FilterChoice = Required<
  Pick<FeedRequest, "sort" | "cityIds" | "minPrice" | "maxPrice" | "conditionId" | "shipping" | "storeType" | "rating">
>;

/** What is in force for a list, which is what its sheet begins with. */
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

/** The order that a list stands in. */
export function orderIn(request: FeedRequest | null): FeedFilter {
  const orders = Object.keys(feedFilters) as FeedFilter[];
  return request?.filter ?? orders.find((order) => sortKeyOf(order) === request?.sort) ?? "newest";
}

/** Something has been chosen that leaves products out. */
export function isNarrowed(request: FeedRequest | null): boolean {
  const { sort, cityIds, ...others } = choiceIn(request);
  return !!cityIds?.length || Object.values(others).some(Boolean);
}
export const isReordered = (request: FeedRequest | null) => orderIn(request) !== "newest";
