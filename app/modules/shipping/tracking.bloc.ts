import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { TrackedParcel } from "@/modules/transaction/trackedParcels";
import type {
  DelivereeTrackingModel,
  GoSendTrackingModel,
  OrderStatusModel,
  TrackingModel,
} from "@/modules/transaction/tracking.model";
import {
  getDelivereeTracking,
  getGoSendTracking,
  getOrderStatus,
  getTracking,
} from "@/modules/transaction/tracking.service";

export const TrackingEvent = events<{
  /** Loads the history of the order. */
  getDetailStatusTransaction: void;
  /**
   * Loads the tracking data of a parcel with an airway bill. Motorcycles and trucks have different data and therefore
   * their own events.
   */
  getTracking: { parcel: TrackedParcel };
  getGoSendTracking: void;
  getDelivereeTracking: void;
}>("TrackingEvent");
type TrackingEvent = EventOf<typeof TrackingEvent>;

export const TrackingState = record("TrackingState", {
  detailStatusData: value<Loaded<OrderStatusModel>>(waiting),
  tracking: value<Loaded<TrackingModel>>(waiting),
  trackingGoSend: value<Loaded<GoSendTrackingModel>>(waiting),
  trackingDeliveree: value<Loaded<DelivereeTrackingModel>>(waiting),
});
export type TrackingState = RecordOf<typeof TrackingState>;

/** The tracking data of one order. Each tracking page has its own bloc, and passes the first event in `begin`. */
export class TrackingBloc extends Bloc<TrackingEvent, TrackingState> {
  protected readonly handlers = this.define({
    getDetailStatusTransaction: latest((_, work) =>
      load(this, "detailStatusData", getOrderStatus(this.orderId, work.signal), work),
    ),
    getTracking: latest(({ parcel }, work) =>
      load(this, "tracking", getTracking(this.orderId, parcel, work.signal), work),
    ),
    getGoSendTracking: latest((_, work) =>
      load(this, "trackingGoSend", getGoSendTracking(this.orderId, work.signal), work),
    ),
    getDelivereeTracking: latest((_, work) =>
      load(this, "trackingDeliveree", getDelivereeTracking(this.orderId, work.signal), work),
    ),
  });

  constructor(
    private readonly orderId: number,
    begin: TrackingEvent,
  ) {
    super(TrackingState());
    this.add(begin);
  }
}
