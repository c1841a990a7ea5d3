import { apiGet } from "@/core/api";
import { publicJsonHeaders } from "@/core/headers";
import { BaseListModel, type ListPage, pageReader } from "@/core/paging";
import {
  buildCertifiedFeedQuery,
  buildFeedQuery,
  certifiedSortKeyOf,
  type FeedFilter,
  type FeedRequest,
} from "@/modules/filter/productQuery";
import { ProductModel } from "@/modules/product/product.model";
import { StoreDetailModel } from "@/modules/product/store.model";

/** Loads one page of results from the product list of the whole marketplace. */
export async function getFeedsProducts(
  page: number,
  request: FeedRequest,
  signal?: AbortSignal,
): Promise<ListPage<ProductModel>> {
  const query = buildFeedQuery(page, request);
  return productPageOf(await apiGet("/feed", { headers: publicJsonHeaders, query, signal }), page);
}

/** Loads one page of results from the products of all certified stores, or of the certified store `request.storeId`. */
export async function getFeedCertifiedStore(
  page: number,
  request: FeedRequest,
  signal?: AbortSignal,
): Promise<ListPage<ProductModel>> {
  const path = request.storeId ? `/feed/certified/${request.storeId}` : "/feed/certified";
  const query = buildCertifiedFeedQuery(page, request);
  return productPageOf(await apiGet(path, { headers: publicJsonHeaders, query, signal }), page);
}

/** Loads the first five products that the server recommends. */
export async function getExploreProducts(signal: AbortSignal) {
  const query = { page: 1, paginate: 5 };
  return productPageOf(await apiGet("/feed/explore", { query, signal }), 1).items;
}

/** Loads the first page of the list of certified stores. */
export async function getCertifiedStoreList(
  filter: FeedFilter | null,
  signal: AbortSignal,
): Promise<readonly StoreDetailModel[]> {
  const query = { page: 1, sort_price: filter && certifiedSortKeyOf(filter) };
  const response = await apiGet("/feed/certified", { headers: publicJsonHeaders, query, signal });
  return response.data(CertifiedStoresModel).data;
}
const CertifiedStoresModel = BaseListModel(StoreDetailModel);

/** Reads one page of results from the response of any product list. */
export const productPageOf = pageReader(BaseListModel(ProductModel));
