import { apiDelete, apiGet, apiPost, isGone, nullIfGone, resolveOutcome } from "@/core/api";
import { BaseListModel, type ListPage } from "@/core/paging";
import { model } from "@/core/record";
import { ProductModel } from "@/modules/product/product.model";
import { StoreDetailModel, StoreSellerModel } from "@/modules/product/store.model";
import { getFeedCertifiedStore, getFeedsProducts } from "@/modules/productList/productList.service";
import type { PickedFile } from "@/platform/files";
import { StoreHomeModel, StoreShowcaseModel } from "./showcase.model";

/** Loads the member's own store. The server refuses a member without a store. */
export async function getStoreSeller(signal: AbortSignal): Promise<StoreSellerModel> {
  return (await apiGet("/store", { signal })).data(StoreSellerModel);
}

/** A store as buyers see it, certified or not. */
export interface PublicStore {
  readonly store: StoreDetailModel;
  readonly home: StoreHomeModel;
}
export async function getCertifiedStoreDetail(storeId: number, signal: AbortSignal): Promise<PublicStore> {
  const response = await apiGet(`/feed/certified/detail/${storeId}`, { signal });
  return { store: response.data(StoreDetailModel), home: response.data(StoreHomeModel) };
}

/** Loads one page of results with the store's showcases. An empty page marks the end. */
export async function getStoreShowcaseList(
  storeId: number,
  page: number,
  signal?: AbortSignal,
): Promise<ListPage<StoreShowcaseModel>> {
  const request = apiGet(`/storefront/${storeId}`, { query: { page }, signal });
  // for a store without showcases, the server may answer with 404 or null
  const found = (await nullIfGone(request))?.data(Showcases);
  return { items: found?.data ?? [], isLast: false };
}
const Showcases = model(BaseListModel(StoreShowcaseModel));

const maxProductsWithShowcase = 20;

/** Loads a showcase with its first products. */
async function getShowcaseById(showcaseId: number, signal?: AbortSignal): Promise<StoreShowcaseModel> {
  const query = { paginate: maxProductsWithShowcase, curated: 0 };
  const response = await apiGet(`/storefront/detail/${showcaseId}`, { query, signal });
  return response.data(StoreShowcaseModel);
}

/** Loads a showcase with all its products. Those that the server does not return at once are loaded page by page. */
export async function getWholeShowcase(
  showcaseId: number,
  store: { readonly id: number; readonly isCertified: boolean },
  signal?: AbortSignal,
): Promise<StoreShowcaseModel> {
  const showcase = await getShowcaseById(showcaseId, signal);
  if (showcase.products.length < maxProductsWithShowcase) return showcase;
  const getProducts = store.isCertified ? getFeedCertifiedStore : getFeedsProducts;
  const products = new Map(showcase.products.map((product) => [product.id, product]));
  let isLast = false;
  for (let page = 1; !isLast; page++) {
    const next = await getProducts(page, { storeId: store.id, storefrontId: showcaseId }, signal);
    for (const product of next.items) products.set(product.id, product);
    isLast = next.isLast || !next.items.length;
  }
  return showcase.copyWith({ products: [...products.values()] });
}

/** Loads one page of results with the products of the member's own store. An empty page marks the end. */
export async function getProductList(page: number, signal: AbortSignal): Promise<ListPage<ProductModel>> {
  const response = await apiGet("/storefront/list/product", { query: { page }, signal });
  return { items: response.data(OwnProducts)?.data ?? [], isLast: false };
}
const OwnProducts = model(BaseListModel(ProductModel));

/** The seller's input for a showcase. */
export interface ShowcaseDetails {
  readonly name: string;
  /** The new picture; null keeps the current picture. */
  readonly image: PickedFile | null;
  readonly productIds: readonly number[];
}

/** Creates a showcase. Returns the server's message, like `updateShowcase`. */
export const createShowcase = (details: ShowcaseDetails): Promise<string> => saveShowcase("/storefront", details);
export const updateShowcase = (showcaseId: number, details: ShowcaseDetails): Promise<string> =>
  saveShowcase(`/storefront/${showcaseId}`, details);

async function saveShowcase(path: string, { name, image, productIds }: ShowcaseDetails): Promise<string> {
  const response = await apiPost(path, {
    handleError: true,
    asSnackBar: true,
    fields: { name, ...Object.fromEntries(productIds.map((id, index) => [`product_id[${index}]`, String(id)])) },
    files: image ? [{ fieldName: "image_path", files: [image] }] : [],
  });
  return response.confirm();
}

/** Deletes a showcase. Without a response, checks whether the showcase still exists. */
export function deleteShowcase(showcaseId: number): Promise<string> {
  const path = `/storefront/${showcaseId}`;
  const confirmation = apiDelete(path, { asSnackBar: true }).then((response) => response.confirm());
  return resolveOutcome(confirmation, () =>
    getShowcaseById(showcaseId).then(
      () => undefined,
      (error) => (isGone(error) ? "Etalase berhasil dihapus." : undefined),
    ),
  );
}
