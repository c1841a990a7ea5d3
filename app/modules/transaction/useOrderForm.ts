import { usePageBloc } from "@/core/useBloc";
import { type OrderBloc, OrderFormBloc } from "./order.bloc";
import type { TransactionModel } from "./transaction.model";
import type { OrderKey } from "./transaction.service";

/** The order that a page shows, for a form above that page. */
export interface ShownOrder {
  readonly key: OrderKey;
  readonly order: TransactionModel;
}

/**
 * Creates the form's own bloc. The page's bloc ends when the session expires, but the form must still be able to send
 * its input after the member has signed in again.
 */
export const useOrderForm = ({ key, order }: ShownOrder): OrderBloc => usePageBloc(() => new OrderFormBloc(key, order));
