import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { type OrderBloc, OrderEvent } from "@/modules/transaction/order.bloc";
import { statusOf } from "@/modules/transaction/orderStatus";
import { autoChangeTimes } from "@/modules/transaction/orderTimes";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { OrderFormBloc } from "@/modules/transaction/useOrderForm";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";

interface ShippingPageProps {
  title: string;
  /** The id of the order for which the page was opened. Everything on the page concerns this order only. */
  id: number;
  /** Whether the buyer returns the goods. Otherwise, the seller sends them. */
  isPurchase?: boolean;
  actions?: (order: TransactionModel) => ReactNode;
  children: (order: TransactionModel, bloc: OrderBloc) => ReactNode;
}

/** The frame of the pages on which a seller or a buyer sends the goods of an order. */
export function ShippingPage({ title, id, isPurchase = false, actions, children }: ShippingPageProps) {
  const own = usePageBloc(() => new OrderFormBloc({ id, isPurchase }));
  const [order, bloc] = useBloc(own, (state) => state.order);
  const loaded = valueIn(order);
  const renew = () => bloc.add(OrderEvent.renew());
  useRenewal(renew, { about: "order", id, times: loaded && autoChangeTimes(loaded) });
  return (
    <>
      <AppTopBar title={title} actions={loaded && actions?.(loaded)} />
      <LoadedView of={order} retry={renew} skeleton={<Skeleton preset="cardList" count={3} />}>
        {(order) => (statusOf(order) === "declined" ? <CalledOff /> : children(order, bloc))}
      </LoadedView>
    </>
  );
}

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
