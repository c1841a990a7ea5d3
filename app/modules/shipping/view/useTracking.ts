import type { EventOf } from "@/core/bloc";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { useRenewal } from "@/ui/useRenewal";
import { TrackingBloc, type TrackingEvent, type TrackingState } from "../tracking.bloc";

type News = keyof Pick<TrackingState, "detailStatusData" | "tracking" | "trackingGoSend" | "trackingDeliveree">;

/** What this page asks about an order, with the answer in the given field of the state, and the way to ask again. */
export function useTracking<F extends News>(orderId: number, question: EventOf<typeof TrackingEvent>, field: F) {
  const own = usePageBloc(() => new TrackingBloc(orderId, question));
  const [news, bloc] = useBloc(own, (state) => state[field]);
  const ask = () => void bloc.add(question);
  useRenewal(ask, { about: "order", id: orderId });
  return [news, ask] as const;
}
