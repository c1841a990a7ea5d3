import type { TrackingHistoryModel } from "@/modules/transaction/tracking.model";

/**
 * Sorts the steps of a parcel, newest first. The courier sends the oldest step first, and two steps may have the same
 * time. Steps without a readable date go to the end.
 */
export const newestFirst = (steps: readonly TrackingHistoryModel[]): readonly TrackingHistoryModel[] =>
  steps.toReversed().sort((one, other) => (other.date?.getTime() ?? 0) - (one.date?.getTime() ?? 0));
