/*
 * Renders the complaint section of an order page. The outer card reads the charge from the order
 * bloc's state and hands it to `LoadedView`, whose retry adds a renew event to that bloc. Once the
 * charge is there, the inner card combines it with the order and the viewer's side of the deal
 * into one complaint, which the rows, the live status and the next step share.
 */
import { useBloc } from "@/core/useBloc";
import { type OrderBloc, OrderEvent } from "@/modules/transaction/order.bloc";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { ComplaintRows, LiveStatus, NextStep, type ShownComplaint } from "./ComplaintStatus";
import { orderComplaint } from "./orderComplaint";

/** Shown on the page of an order with an open complaint: the solution, the status and the next step. */
export function OrderComplaintCard({ bloc, order }: { bloc: OrderBloc; order: TransactionModel }) {
  const [charge] = useBloc(bloc, (state) => state.complaintCharge);
  return (
    <LoadedView of={charge} retry={() => bloc.add(OrderEvent.renew())} skeleton={<WaitingCard />} failure="section">
      {(charge) => <ComplaintCard shown={{ key: bloc.key, order, charge }} />}
    </LoadedView>
  );
}

const WaitingCard = () => (
  <SkeletonShimmer>
    <SkeletonBox className="h-120 rounded-8" />
  </SkeletonShimmer>
);

function ComplaintCard({ shown }: { shown: ShownComplaint }) {
  const { key, order, charge } = shown;
  const complaint = orderComplaint(order, charge, key.isPurchase);
  // No complaint means no section at all, heading included, even though the charge has loaded.
  if (!complaint) return null;
  // The next step needs `shown` as well as the step; it is left out when the complaint has none.
  return (
    <section aria-label="Detail Status Komplain" className="rounded-8 border border-line p-12 text-12 leading-135">
      <h2 className="pb-4 font-medium text-black">Detail Status Komplain</h2>
      <ComplaintRows order={order} complaint={complaint} />
      <LiveStatus complaint={complaint} />
      {complaint.step && <NextStep step={complaint.step} shown={shown} />}
    </section>
  );
}
