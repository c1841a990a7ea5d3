/*
 * Pins down the three query builders, which turn the same `FeedRequest` into different parameters.
 * They differ in the format of prices, in the filters they send and in the defaults they add. The
 * comparisons cover the whole query, so an extra parameter fails a test as well as a missing one.
 */
import { expect, test } from "vitest";
import { buildCategoryFeedQuery, buildCertifiedFeedQuery, buildFeedQuery, type FeedRequest } from "./productQuery";

/**
 * Fills the filters that the builders treat differently. The fraction in `minPrice` shows whether
 * a builder truncates it.
 */
const everything: FeedRequest = {
  words: "kartu & naga 🐉",
  categoryId: 7,
  minPrice: 150_000.75,
  maxPrice: 500_000,
  sort: "highprice",
  storeType: "nonRegistered",
  shipping: "reguler",
  conditionId: 2,
  rating: "4",
  cityIds: [12, 7, 30],
};
/**
 * Numbers are expected as strings, since the builders convert each value that they keep.
 */
const always = { page: "3", paginate: "20", curated: "0" };

// Blank values are left out, but `min` and `is_certified` are sent even for an empty request.
// Prices lose their fraction: 150000.75 becomes "150000".
test.each<[FeedRequest, object]>([
  [{}, { min: "0", is_certified: "0" }],
  [
    { words: "", cityIds: [], maxPrice: 0, rating: "", sort: "" },
    { min: "0", is_certified: "0" },
  ],
  [
    { ...everything, storeId: 5, storefrontId: 6, isCertified: true },
    {
      search: "kartu & naga 🐉",
      category_id: "7",
      min: "150000",
      max: "500000",
      sort_price: "highprice",
      registered: "0",
      type: "economic",
      condition: "2",
      rating: "4",
      region: "12,7,30",
      store_id: "5",
      storefront: "6",
      is_certified: "1",
    },
  ],
  [{ sort: "desc" }, { min: "0", is_certified: "0", orderBy: "DESC" }],
  [{ filter: "recommendation" }, { min: "0", is_certified: "0", filter: "reccomendation" }],
])("builds the query of the general feed from %o", (request, query) => {
  expect(buildFeedQuery(3, request)).toEqual({ ...always, ...query });
});

// Here a missing minimum is left out, while 0 is sent as "0.0". `toEqual` treats an undefined
// property as absent, so `type: undefined` removes "feed" from the expectation for a single store
// without search words. In the last row `sort` wins over `filter`.
test.each<[FeedRequest, object]>([
  [{}, {}],
  [{ minPrice: 0, maxPrice: 0 }, { min: "0.0" }],
  [
    { ...everything, storeId: 5 },
    {
      search: "kartu & naga 🐉",
      min: "150000.75",
      max: "500000.0",
      sort_price: "highprice",
      condition: "2",
      region: "12,7,30",
    },
  ],
  [{ storeId: 5 }, { type: undefined }],
  [{ filter: "highest" }, { sort_price: "highest" }],
  [{ filter: "sold" }, { sort_price: "soldout" }],
  [{ filter: "highest", sort: "desc" }, { orderBy: "DESC" }],
])("builds the query for products of certified stores from %o", (request, query) => {
  expect(buildCertifiedFeedQuery(3, request)).toEqual({ ...always, type: "feed", ...query });
});

// The first call shows the default `min` of "0.0", which this list gets even without a price
// filter.
test("builds the query of a brand's list with decimal prices, and without the parameter `condition`", () => {
  expect(buildCategoryFeedQuery(3, {})).toEqual({ ...always, min: "0.0" });
  expect(buildCategoryFeedQuery(3, everything)).toEqual({
    ...always,
    search: "kartu & naga 🐉",
    category_id: "7",
    min: "150000.75",
    max: "500000.0",
    sort_price: "highprice",
    registered: "0",
    type: "economic",
    rating: "4",
    region: "12,7,30",
  });
});
