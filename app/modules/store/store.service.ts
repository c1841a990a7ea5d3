import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { BaseListModel, type ListPage } from "@/core/paging";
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
