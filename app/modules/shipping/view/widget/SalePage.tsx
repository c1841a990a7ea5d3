import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { LoadedView } from "@/ui/LoadedView";
import { Skeleton } from "@/ui/Skeleton";
import { OrderBloc, OrderEvent } from "../../../transaction/order.bloc";
import type { TransactionModel } from "../../../transaction/transaction.model";

interface SalePageProps {
  title: string;
  /** The order that the page was opened for; nothing on it can reach another one. */
  id: number;
  actions?: (order: TransactionModel) => ReactNode;
  children: (order: TransactionModel, bloc: OrderBloc) => ReactNode;
}

/** A page on which a seller ships something that he has sold. */
export function SalePage({ title, id, actions, children }: SalePageProps) {
  const own = usePageBloc(() => new OrderBloc({ id, isPurchase: false }));
  const [order, bloc] = useBloc(own, (state) => state.order);
  const loaded = valueIn(order);
  return (
    <>
      <AppTopBar title={title} actions={loaded && actions?.(loaded)} />
      <LoadedView
        of={order}
        retry={() => bloc.add(OrderEvent.getDetail())}
        skeleton={<Skeleton preset="cardList" count={3} />}
      >
        {(order) => children(order, bloc)}
      </LoadedView>
    </>
  );
}
