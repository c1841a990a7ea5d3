import { apiDelete, apiGet, apiPost, isGone, orFindOut } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { BaseListModel, type ListPage } from "@/core/paging";
import type { PickedFile } from "@/platform/files";
import { ProductModel } from "../product/product.model";
import { StoreHomeModel, StoreShowcaseModel } from "./showcase.model";
import { StoreDetailModel, StoreSellerModel } from "./store.model";

/** The member's own store. Whoever has none is refused. */
export async function getStoreSeller(signal: AbortSignal): Promise<StoreSellerModel> {
  return (await apiGet("/store", { headers: authorizedHeaders, signal })).data(StoreSellerModel);
}

/** A store as buyers see it, certified or not. */
export interface PublicStore {
  readonly store: StoreDetailModel;
  readonly home: StoreHomeModel;
}
export async function getCertifiedStoreDetail(storeId: number, signal: AbortSignal): Promise<PublicStore> {
  const answer = await apiGet(`/feed/certified/detail/${storeId}`, { headers: authorizedHeaders, signal });
  return { store: answer.data(StoreDetailModel), home: answer.data(StoreHomeModel) };
}

/** One page of what a store has in its showcases. Only an empty one is the last. */
export async function getStoreShowcaseList(
  storeId: number,
  page: number,
  signal: AbortSignal,
): Promise<ListPage<StoreShowcaseModel>> {
  const answer = await apiGet(`/storefront/${storeId}`, { headers: authorizedHeaders, query: { page }, signal });
  return { items: answer.data(ShowcasesModel).data, isLast: false };
}
const ShowcasesModel = BaseListModel(StoreShowcaseModel);

/** One showcase with all that is in it. */
export async function getShowcaseById(showcaseId: number, signal?: AbortSignal): Promise<StoreShowcaseModel> {
  const query = { paginate: 20, curated: 0 };
  const answer = await apiGet(`/storefront/detail/${showcaseId}`, { headers: authorizedHeaders, query, signal });
  return answer.data(StoreShowcaseModel);
}

/** One page of what the member's own store sells. Only an empty one is the last. */
export async function getProductList(page: number, signal: AbortSignal): Promise<ListPage<ProductModel>> {
  const answer = await apiGet("/storefront/list/product", { headers: authorizedHeaders, query: { page }, signal });
  return { items: answer.data(ProductsModel).data, isLast: false };
}
const ProductsModel = BaseListModel(ProductModel);

/** What a seller says of a showcase. */
export interface ShowcaseDetails {
  readonly name: string;
  /** A new picture; without one the earlier stays. */
  readonly image: PickedFile | null;
  readonly productIds: readonly number[];
}

/** Promises the server's confirmation, as `updateShowcase` does. */
export const createShowcase = (details: ShowcaseDetails): Promise<string> => saveShowcase("/storefront", details);
export const updateShowcase = (showcaseId: number, details: ShowcaseDetails): Promise<string> =>
  saveShowcase(`/storefront/${showcaseId}`, details);

async function saveShowcase(path: string, { name, image, productIds }: ShowcaseDetails): Promise<string> {
  const answer = await apiPost(path, {
    headers: authorizedHeaders,
    handleError: true,
    asSnackBar: true,
    fields: { name, ...Object.fromEntries(productIds.map((id, index) => [`product_id[${index}]`, String(id)])) },
    files: image ? [{ fieldName: "image_path", files: [image] }] : [],
  });
  return answer.confirm();
}

/** When the answer gets lost, the showcase itself tells whether it is still there. */
export function deleteShowcase(showcaseId: number): Promise<string> {
  const path = `/storefront/${showcaseId}`;
  const confirmation = apiDelete(path, { headers: authorizedHeaders, asSnackBar: true }).then((answer) =>
    answer.confirm(),
  );
  return orFindOut(confirmation, () =>
    getShowcaseById(showcaseId).then(
      () => undefined,
      (error) => (isGone(error) ? "Etalase berhasil dihapus." : undefined),
    ),
  );
}
