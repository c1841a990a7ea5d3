import { type ApiResponse, apiGet, nullIfGone, UserFacingError } from "@/core/api";
import type { Codec } from "@/core/record";
import type { TrackedParcel } from "./trackedParcels";
import { DelivereeTrackingModel, GoSendTrackingModel, OrderStatusModel, TrackingModel } from "./tracking.model";

/** Loads the courier's tracking data of a parcel with an airway bill. */
export async function getTracking(id: number, parcel: TrackedParcel, signal: AbortSignal): Promise<TrackingModel> {
  const options = { version: 2, signal };
  const request = apiGet(`/order/tracking/${id}/${parcel}`, options);
  return dataOr("Data lacak pengiriman tidak ditemukan.", request, TrackingModel);
}

/** Loads the history of an order. */
export function getOrderStatus(id: number, signal: AbortSignal): Promise<OrderStatusModel> {
  const request = apiGet(`/order/status/${id}`, { signal });
  return dataOr("Data tidak ditemukan.", request, OrderStatusModel);
}

export async function getGoSendTracking(id: number, signal: AbortSignal): Promise<GoSendTrackingModel> {
  return (await apiGet(`/order/tracking_gosend/${id}`, { signal })).data(GoSendTrackingModel);
}

export async function getDelivereeTracking(id: number, signal: AbortSignal): Promise<DelivereeTrackingModel> {
  const response = await apiGet(`/order/tracking_deliveree/${id}`, { signal });
  return response.data(DelivereeTrackingModel);
}

/**
 * Returns the data of a response. Throws an error with the message `nothing` if the server says that there is no data:
 * with a 404 or 410, with `success: false`, or with a response without `data`.
 */
async function dataOr<T>(nothing: string, request: Promise<ApiResponse>, kind: Codec<T>): Promise<T> {
  const response = await nullIfGone(request);
  const { success, data } = response?.envelope ?? {};
  if (!response || success === false || !data) throw new UserFacingError(nothing);
  return response.data(kind);
}
