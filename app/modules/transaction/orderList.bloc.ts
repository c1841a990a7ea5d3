import { Bloc, droppable, type EventOf, events, latest, queued } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { isTopup, type TransactionStatusType } from "./orderStatus";
import type { TransactionModel } from "./transaction.model";
import { getOrderPage, orderNumber } from "./transaction.service";

export const OrderListEvent = events<{
  /** The list has been opened. Loads its orders or, if they were requested before, updates them as `catchUp` does. */
  started: void;
  setSelectedStatus: { status: TransactionStatusType };
  /**
   * An order may have changed. The list is updated after any request under way, whose response may be older than the
   * change. A list with more than four loaded pages stays as it is.
   */
  catchUp: void;
  /** Loads the list again from its first page of results. */
  refresh: void;
  /** Updates the list after an order has changed, and keeps the scroll position. */
  renew: void;
  loadMore: void;
  /** An order has been opened: its dot for news disappears. */
  opened: { order: TransactionModel };
}>("OrderListEvent");

interface OrderFilter {
  readonly status: TransactionStatusType;
}

export const OrderListState = record("OrderListState", {
  orders: value<PagedList<TransactionModel, OrderFilter>>(noList),
});
export type OrderListState = RecordOf<typeof OrderListState>;

/**
 * A list of orders, newest first, with a filter by status. `setSelectedStatus` can choose the filter before the list is
 * opened.
 */
abstract class OrderListBloc extends Bloc<EventOf<typeof OrderListEvent>, OrderListState> {
  readonly #orders = pagedList(
    this,
    "orders",
    (page, { status }: OrderFilter, signal) => getOrderPage(page, { isPurchase: this.isPurchase, status }, signal),
    nameOf,
  );
  protected readonly handlers = this.define({
    started: droppable(
      async (_, work) => {
        if (this.state.orders.query) await this.#orders.catchUp(work);
        else await this.#orders.load({ status: this.firstStatus }, work);
      },
      { group: "orders" },
    ),
    setSelectedStatus: latest(({ status }, work) => this.#orders.load({ status }, work), { group: "orders" }),
    catchUp: queued((_, work) => this.#orders.catchUp(work), { group: "orders" }),
    refresh: latest((_, work) => this.#orders.refresh(work), { group: "orders" }),
    renew: latest((_, work) => this.#orders.renew(work), { group: "orders" }),
    loadMore: droppable((_, work) => this.#orders.loadMore(work), { group: "orders" }),
    opened: ({ order }, { emit }) => {
      const { orders } = this.state;
      if (orders.status !== "there") return;
      const value = orders.value.map((one) => (nameOf(one) === nameOf(order) ? one.copyWith({ isNotify: 0 }) : one));
      emit(this.state.copyWith({ orders: { ...orders, value } }));
    },
  });

  constructor(
    readonly isPurchase: boolean,
    private readonly firstStatus: TransactionStatusType = "all",
  ) {
    super(OrderListState());
  }
}

/** The key of an order in a list. The id alone isn't unique, since a top-up and another order can have the same id. */
export const nameOf = (order: TransactionModel) => `${isTopup(order) ? "topup" : "order"} ${orderNumber(order)}`;

/** The member's purchases. The whole app shares this list. */
export class PurchaseListBloc extends OrderListBloc {
  constructor() {
    super(true);
  }
}

/** The sales of the member's store. The whole app shares this list. */
export class SaleListBloc extends OrderListBloc {
  constructor() {
    super(false);
  }
}

/** The member's unpaid purchases. Their page creates its own bloc, so that the shared list keeps its filter. */
export class UnpaidOrdersBloc extends OrderListBloc {
  constructor() {
    super(true, "waitPayment");
  }
}

/**
 * The orders with an open complaint, for buyers or for sellers. Their page creates its own blocs, so that the shared
 * lists keep their filters.
 */
export class ComplainedOrdersBloc extends OrderListBloc {
  constructor(isPurchase: boolean) {
    super(isPurchase, "complained");
  }
}

export const selectedStatus = ({ orders }: OrderListState): TransactionStatusType => orders.query?.status ?? "all";
