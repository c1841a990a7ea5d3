import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { StoreSellerModel } from "./store.model";

/** The member's own store. Whoever has none is refused. */
export async function getStoreSeller(signal: AbortSignal): Promise<StoreSellerModel> {
  return (await apiGet("/store", { headers: authorizedHeaders, signal })).data(StoreSellerModel);
}
