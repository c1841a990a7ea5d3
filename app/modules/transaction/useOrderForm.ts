import { usePageBloc } from "@/core/useBloc";
import { OrderBloc } from "./order.bloc";
import type { TransactionModel } from "./transaction.model";
import type { OrderKey } from "./transaction.service";

/** The order that a page shows, for a form above that page. */
export interface ShownOrder {
  readonly key: OrderKey;
  readonly order: TransactionModel;
}

/**
 * The bloc of a form about an order. Unlike the bloc of an order's page, it survives an expired session. After the member
 * has signed in again, the form can still send its input, and still knows its attempt without a response.
 */
export class OrderFormBloc extends OrderBloc {
  static override readonly lifetime = "member";
}

export const useOrderForm = ({ key, order }: ShownOrder): OrderBloc => usePageBloc(() => new OrderFormBloc(key, order));
