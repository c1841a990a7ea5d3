import type { EventOf } from "@/core/bloc";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { useRenewal } from "@/ui/loading/useRenewal";
import { TrackingBloc, type TrackingEvent, type TrackingState } from "../tracking.bloc";

type News = keyof Pick<TrackingState, "detailStatusData" | "tracking" | "trackingGoSend" | "trackingDeliveree">;

/**
 * Loads tracking data for a page. `question` is the event that loads the data, and `field` is where the state holds the
 * result. Returns this field and a function that loads it again.
 */
export function useTracking<F extends News>(orderId: number, question: EventOf<typeof TrackingEvent>, field: F) {
  const own = usePageBloc(() => new TrackingBloc(orderId, question));
  const [news, bloc] = useBloc(own, (state) => state[field]);
  const ask = () => void bloc.add(question);
  useRenewal(ask, { about: "order", id: orderId });
  return [news, ask] as const;
}
