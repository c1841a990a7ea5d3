import { apiGet } from "@/core/api";
import { publicJsonHeaders } from "@/core/headers";
import type { ListPage } from "@/core/paging";
import { buildCategoryFeedQuery, type FeedRequest } from "@/modules/filter/productQuery";
import type { ProductModel } from "@/modules/product/product.model";
import { productPageOf } from "@/modules/productList/productList.service";

/** Loads one page of results with a brand's products, from the brand's own path in the API. */
export async function getBrandCategoryProducts(
  path: string,
  page: number,
  request: FeedRequest,
  signal: AbortSignal,
): Promise<ListPage<ProductModel>> {
  const query = buildCategoryFeedQuery(page, request);
  return productPageOf(await apiGet(path, { headers: publicJsonHeaders, query, signal }), page);
}
