import { apiGet } from "@/core/api";
import { jsonHeaders } from "@/core/headers";
import type { ListPage } from "@/core/paging";
import { wholeNumber } from "@/core/record";
import { productPageOf } from "../feed/feed.service";
import { buildCategoryFeedQuery, type FeedRequest } from "../feed/feedQuery";
import type { ProductModel } from "../product/product.model";

/** A brand's products lie at a path of their own, below the API's address. */
export interface BrandRequest extends FeedRequest {
  readonly path: string;
}

export async function getBrandCategoryProducts(
  page: number,
  { path, ...request }: BrandRequest,
  signal: AbortSignal,
): Promise<ListPage<ProductModel>> {
  const query = buildCategoryFeedQuery(page, request);
  return productPageOf(await apiGet(path, { headers: jsonHeaders, query, signal }), page);
}

/** The path's own query says how the list begins. */
export function brandRequestOf(path: string): BrandRequest {
  const [, query = path] = path.split("?");
  const given = new URLSearchParams(query);
  return {
    path,
    words: given.get("search"),
    categoryId: wholeNumber(given.get("category_id")),
    minPrice: Number(given.get("min")) || 0,
    sort: given.get("sort_price") ?? "newest",
  };
}
