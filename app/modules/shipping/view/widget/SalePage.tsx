/*
 * Loads one order from the seller's side and builds a page around it, with a title bar, a skeleton
 * and a retry. The page's own OrderBloc holds the order; the content receives both, so its events
 * go to the same bloc that feeds the page. A declined order shows a notice in place of the
 * content.
 */
import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { EmptyState } from "@/ui/EmptyState";
import { LoadedView } from "@/ui/LoadedView";
import { Skeleton } from "@/ui/Skeleton";
import { useRenewal } from "@/ui/useRenewal";
import { OrderBloc, OrderEvent } from "../../../transaction/order.bloc";
import { statusOf } from "../../../transaction/orderStatus";
import { turningTimes } from "../../../transaction/orderTimes";
import type { TransactionModel } from "../../../transaction/transaction.model";

interface SalePageProps {
  title: string;
  /** The order that the page was opened for; nothing on it can reach another one. */
  id: number;
  /**
   * Called once the order is loaded. The status isn't checked here, so a declined order gets its
   * actions too.
   */
  actions?: (order: TransactionModel) => ReactNode;
  /**
   * Not called for a declined order.
   */
  children: (order: TransactionModel, bloc: OrderBloc) => ReactNode;
}

/** A page on which a seller ships something that he has sold. */
export function SalePage({ title, id, actions, children }: SalePageProps) {
  const own = usePageBloc(() => new OrderBloc({ id, isPurchase: false }));
  const [order, bloc] = useBloc(own, (state) => state.order);
  const loaded = valueIn(order);
  // The times are computed from the order, so none are passed before it is loaded. Renewal sends
  // renew, whereas the retry below sends getDetail.
  useRenewal(() => bloc.add(OrderEvent.renew()), { about: "order", id, times: loaded && turningTimes(loaded) });
  return (
    <>
      <AppTopBar title={title} actions={loaded && actions?.(loaded)} />
      <LoadedView
        of={order}
        retry={() => bloc.add(OrderEvent.getDetail())}
        skeleton={<Skeleton preset="cardList" count={3} />}
      >
        {(order) => (statusOf(order) === "declined" ? <CalledOff /> : children(order, bloc))}
      </LoadedView>
    </>
  );
}

/**
 * Takes the place of the shipping content, so the seller can't go on with an order that was
 * declined; the button leads back.
 */
function CalledOff() {
  const page = usePage();
  return (
    <EmptyState
      picture="image/img_illustration_cancel.svg"
      title="Pesanan Sudah Dibatalkan"
      message="Barangnya jangan dikirim ya."
      button={{ label: "Kembali", onPress: () => void page.back() }}
    />
  );
}
