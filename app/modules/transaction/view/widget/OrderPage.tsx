import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { LoadedView } from "@/ui/LoadedView";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { Skeleton } from "@/ui/Skeleton";
import { useRenewal } from "@/ui/useRenewal";
import { tappedOrderOf } from "../../openOrder";
import { type OrderBloc, OrderEvent } from "../../order.bloc";
import { statusOf } from "../../orderStatus";
import { turningTimes } from "../../orderTimes";
import type { TransactionModel } from "../../transaction.model";

interface OrderPageProps {
  bloc: OrderBloc;
  /** Stands at the end of the header. */
  actions?: (order: TransactionModel) => ReactNode;
  /** The next step. */
  foot: (order: TransactionModel) => ReactNode;
  /** A card in a list knows its order only in part: `isWhole` tells whether all has come. */
  children: (order: TransactionModel, isWhole: boolean) => ReactNode;
}

/** The frame of every order's page. It shows at once what the tapped card knew, and offers steps when all is there. */
export function OrderPage({ bloc, actions, foot, children }: OrderPageProps) {
  const page = usePage();
  const [order] = useBloc(bloc, (state) => state.order);
  const tapped = tappedOrderOf(page);
  // a card doesn't know the complaint that stands above the rest
  const known = tapped && statusOf(tapped) !== "complained" ? tapped : null;
  const whole = valueIn(order);
  const renew = () => bloc.add(OrderEvent.renew());
  useRenewal(renew, {
    about: ["order", "orderChat"],
    id: bloc.key.id,
    times: whole && turningTimes(whole),
  });
  return (
    <>
      <AppTopBar title="Detail Pesanan" actions={whole && actions?.(whole)} />
      <PullToRefresh onRefresh={renew}>
        <LoadedView
          of={order}
          retry={renew}
          skeleton={known ? children(known, false) : <Skeleton preset="detailPage" />}
        >
          {(order) => children(order, true)}
        </LoadedView>
      </PullToRefresh>
      {whole && foot(whole)}
    </>
  );
}
