import { apiGet } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import type { TrackedParcel } from "./trackedParcels";
import { DelivereeTrackingModel, GoSendTrackingModel, TrackingModel } from "./tracking.model";

/** What the courier says of a parcel with an airway bill. */
export async function getTracking(id: number, parcel: TrackedParcel, signal: AbortSignal): Promise<TrackingModel> {
  const options = { headers: authorizedHeaders, version: 2, signal };
  return (await apiGet(`/order/tracking/${id}/${parcel}`, options)).data(TrackingModel);
}

export async function getGoSendTracking(id: number, signal: AbortSignal): Promise<GoSendTrackingModel> {
  return (await apiGet(`/order/tracking_gosend/${id}`, { headers: authorizedHeaders, signal })).data(
    GoSendTrackingModel,
  );
}

export async function getDelivereeTracking(id: number, signal: AbortSignal): Promise<DelivereeTrackingModel> {
  const answer = await apiGet(`/order/tracking_deliveree/${id}`, { headers: authorizedHeaders, signal });
  return answer.data(DelivereeTrackingModel);
}
