import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { TransactionStatusType } from "./orderStatus";
import type { TransactionModel } from "./transaction.model";
import { getOrderPage, orderNumber } from "./transaction.service";

export const OrderListEvent = events<{
  /** What the list begins with, unless somebody has asked for something else. */
  started: void;
  setSelectedStatus: { status: TransactionStatusType };
  /** From the first page on. */
  refresh: void;
  /** After a change of an order: nobody loses his place in the list. */
  renew: void;
  loadMore: void;
}>("OrderListEvent");

/** What a list is asked for. */
interface OrderFilter {
  readonly status: TransactionStatusType;
}

export const OrderListState = record("OrderListState", {
  orders: value<PagedList<TransactionModel, OrderFilter>>(noList),
});
export type OrderListState = RecordOf<typeof OrderListState>;

/** The newest orders first, narrowed to those of one status. Whoever opens a list from elsewhere may choose it before. */
abstract class OrderListBloc extends Bloc<EventOf<typeof OrderListEvent>, OrderListState> {
  readonly #orders = pagedList(
    this,
    "orders",
    (page, { status }: OrderFilter, signal) => getOrderPage(page, { isPurchase: this.isPurchase, status }, signal),
    orderNumber,
  );
  protected readonly handlers = this.define({
    started: droppable(
      (_, work) => (this.state.orders.query ? undefined : this.#orders.load({ status: "all" }, work)),
      {
        group: "orders",
      },
    ),
    setSelectedStatus: latest(({ status }, work) => this.#orders.load({ status }, work), { group: "orders" }),
    refresh: latest((_, work) => this.#orders.refresh(work), { group: "orders" }),
    renew: latest((_, work) => this.#orders.renew(work), { group: "orders" }),
    loadMore: droppable((_, work) => this.#orders.loadMore(work), { group: "orders" }),
  });

  constructor(readonly isPurchase: boolean) {
    super(OrderListState());
  }
}

/** What the member has bought. */
export class PurchaseListBloc extends OrderListBloc {
  constructor() {
    super(true);
  }
}

/** What his store has sold. */
export class SaleListBloc extends OrderListBloc {
  constructor() {
    super(false);
  }
}

export const selectedStatus = ({ orders }: OrderListState): TransactionStatusType => orders.query?.status ?? "all";
