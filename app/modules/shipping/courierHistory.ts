import type { TrackingHistoryModel } from "../transaction/tracking.model";

/**
 * What a courier has written of a parcel. He begins with the oldest, and may write two at the same time. Steps without a
 * readable date stay at the end, where they disturb nobody.
 */
export const newestFirst = (steps: readonly TrackingHistoryModel[]): readonly TrackingHistoryModel[] =>
  steps.toReversed().sort((one, other) => (other.date?.getTime() ?? 0) - (one.date?.getTime() ?? 0));
