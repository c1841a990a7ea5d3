import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc } from "@/core/useBloc";
import { orderFromPreviousPage } from "@/modules/transaction/openOrder";
import { type OrderBloc, OrderEvent } from "@/modules/transaction/order.bloc";
import { statusOf } from "@/modules/transaction/orderStatus";
import { autoChangeTimes } from "@/modules/transaction/orderTimes";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";

interface OrderPageProps {
  bloc: OrderBloc;
  /** The buttons at the end of the header. */
  actions?: (order: TransactionModel) => ReactNode;
  /** The bar at the bottom of the page, with the next step. */
  foot: (order: TransactionModel) => ReactNode;
  /** The content of the page. `isWhole` is false while only the data from the tapped card is known. */
  children: (order: TransactionModel, isWhole: boolean) => ReactNode;
}

/**
 * The frame of every order's page. After a tap on the order's card, it usually shows the card's data at once. The
 * actions appear when the order is loaded.
 */
export function OrderPage({ bloc, actions, foot, children }: OrderPageProps) {
  const page = usePage();
  const [order] = useBloc(bloc, (state) => state.order);
  const tapped = orderFromPreviousPage(page);
  // the card's data lacks the complaint, which belongs above the rest of the page
  const known = tapped && statusOf(tapped) !== "complained" ? tapped : null;
  const whole = valueIn(order);
  const renew = () => bloc.add(OrderEvent.renew());
  useRenewal(renew, {
    about: ["order", "orderChat"],
    id: bloc.key.id,
    times: whole && autoChangeTimes(whole),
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
