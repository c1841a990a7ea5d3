import { usePageBloc } from "@/core/useBloc";
import { OrderBloc } from "../../order.bloc";
import type { TransactionModel } from "../../transaction.model";
import type { OrderKey } from "../../transaction.service";

/** An order as its page shows it, for a form above that page. */
export interface ShownOrder {
  readonly key: OrderKey;
  readonly order: TransactionModel;
}

/** The form's own bloc. The page's ends with the session, and whoever signs in again still wants to send what he typed. */
export const useOrderForm = ({ key, order }: ShownOrder): OrderBloc => usePageBloc(() => new OrderBloc(key, order));
