import { Bloc, droppable, type EventOf, events, latest, queued } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { isTopup, type TransactionStatusType } from "./orderStatus";
import type { TransactionModel } from "./transaction.model";
import { getOrderPage, orderNumber } from "./transaction.service";

export const OrderListEvent = events<{
  /** Somebody looks at the list. It begins with all orders, and later catches up with what has happened to them. */
  started: void;
  setSelectedStatus: { status: TransactionStatusType };
  /** Something may have happened to an order. What is on its way already may be older than that. */
  catchUp: void;
  /** From the first page on. */
  refresh: void;
  /** After a change of an order: nobody loses his place in the list. */
  renew: void;
  loadMore: void;
  /** Somebody looks at an order: what is new about it is new no longer. */
  opened: { order: TransactionModel };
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

/** Top-ups have numbers of their own, which may be those of other orders. */
export const nameOf = (order: TransactionModel) => `${isTopup(order) ? "topup" : "order"} ${orderNumber(order)}`;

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

/** What the member has bought and not paid yet. Its page has its own, beside the list that everybody knows. */
export class UnpaidOrdersBloc extends OrderListBloc {
  constructor() {
    super(true, "waitPayment");
  }
}

/** What buyers complain of, as one side sees it. Each page has its own, beside the lists that everybody knows. */
export class ComplainedOrdersBloc extends OrderListBloc {
  constructor(isPurchase: boolean) {
    super(isPurchase, "complained");
  }
}

export const selectedStatus = ({ orders }: OrderListState): TransactionStatusType => orders.query?.status ?? "all";
