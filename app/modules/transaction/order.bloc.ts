import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { IdempotentSender } from "@/core/idempotentSender";
import { type Loaded, load, loadAll, there, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { AdditionalDataModel } from "@/modules/product/product.model";
import type { GivenReason } from "@/modules/reason/reason.model";
import { submit } from "@/ui/forms/submit";
import { type ComplaintChargeModel, getComplaintCharge } from "./complaintCharge";
import { courierKind } from "./courierKind";
import { OrderListEvent, PurchaseListBloc, SaleListBloc } from "./orderList.bloc";
import { isSent, isTopup, statusOf, type TransactionStatusType } from "./orderStatus";
import type { GoSendTrackingModel } from "./tracking.model";
import { getGoSendTracking } from "./tracking.service";
import type { TransactionModel } from "./transaction.model";
import {
  cancelOrder,
  confirmOrderArrived,
  finishOrder,
  getOrder,
  type OrderKey,
  orderNumber,
  processAccountItem,
  requestPickup,
} from "./transaction.service";

export const OrderEvent = events<{
  /** Loads the order, for the first time or again. */
  renew: void;
  submitCompleteOrder: void;
  submitReceiveOrder: void;
  /**
   * Sends the login data of a game account to the buyer. Without data, it only says that the seller has sent the item.
   */
  processSaleAccountItem: { listData: readonly AdditionalDataModel[] };
  requestPickup: void;
  cancelOrder: GivenReason;
}>("OrderEvent");

/** Each change has its own field, so that only its own button shows progress and only its own form closes. */
export const OrderState = record("OrderState", {
  order: value<Loaded<TransactionModel>>(waiting),
  /** The motorcycle that delivers the order; null for other couriers. */
  trackingGoSend: value<Loaded<GoSendTrackingModel> | null>(null),
  /**
   * The fine for a complaint, with the return of the goods. Null if there is no fine, for example because the seller
   * has not agreed to take the goods back.
   */
  complaintCharge: value<Loaded<ComplaintChargeModel | null>>(waiting),
  completing: value<Loaded<string> | null>(null),
  receiving: value<Loaded<string> | null>(null),
  processing: value<Loaded<string> | null>(null),
  requestingPickup: value<Loaded<string> | null>(null),
  cancelling: value<Loaded<string> | null>(null),
});
export type OrderState = RecordOf<typeof OrderState>;

/** The order on one page. Each open page has its own bloc, so a confirmation always concerns the order on that page. */
export class OrderBloc extends Bloc<EventOf<typeof OrderEvent>, OrderState> {
  protected readonly handlers = this.define({
    renew: latest(async (_, work) => {
      const order = getOrder(this.key, work.signal);
      const complaint = order.then((order) => this.#followComplaint(order, work));
      await load(this, "order", withComplaint(order, complaint), work);
      await loadAll(this.#followCourier(work), complaint);
    }),

    // A bloc runs only one of these changes at a time, because some of them move money.
    submitCompleteOrder: droppable(async (_, work) => {
      const confirmationIn = (order: TransactionModel) =>
        statusOf(order) === "complete" && "Pesanan berhasil diselesaikan.";
      await this.#change("completing", ({ id }) => finishOrder(id), confirmationIn, work);
      showPurchases("complete");
    }, change),
    submitReceiveOrder: droppable(async (_, work) => {
      const confirmationIn = (order: TransactionModel) =>
        statusOf(order) === "delivered" && "Pesanan berhasil dikonfirmasi.";
      await this.#change("receiving", ({ id }) => confirmOrderArrived(id), confirmationIn, work);
      showPurchases("delivered");
    }, change),
    processSaleAccountItem: droppable(async ({ listData }, work) => {
      const confirmationIn = (order: TransactionModel) => isSent(order) && "Pesanan berhasil dikirim ke pembeli.";
      await this.#change("processing", ({ id }) => processAccountItem(id, listData), confirmationIn, work, listData);
      renewSales();
    }, change),
    requestPickup: droppable(async (_, work) => {
      const confirmationIn = ({ bookingCode }: TransactionModel, before: TransactionModel) =>
        !!bookingCode && bookingCode !== before.bookingCode && "Request pickup berhasil dikirim.";
      await this.#change("requestingPickup", ({ order }) => requestPickup(order), confirmationIn, work);
      renewSales();
    }, change),
    cancelOrder: droppable(async (cancellation, work) => {
      const confirmationIn = (order: TransactionModel, before: TransactionModel) => {
        if (statusOf(order) === "declined") return "Transaksi telah berhasil dibatalkan.";
        // an earlier or a rejected request to cancel doesn't prove that this request has arrived
        const isAsked = order.requestCancelStatus === "pending" && before.requestCancelStatus !== "pending";
        return isAsked && "Pengajuan pembatalan berhasil dikirim.";
      };
      await this.#change("cancelling", ({ order }) => cancelOrder(order, cancellation), confirmationIn, work);
      if (this.key.isPurchase) showPurchases("all");
      else renewSales();
    }, change),
  });

  readonly #sending = new IdempotentSender<string>();

  /** `known` is the order, if another page has loaded it already. Otherwise, the bloc loads the order. */
  constructor(
    readonly key: OrderKey,
    known?: TransactionModel,
  ) {
    super(OrderState(known && { order: there(known) }));
    open.add(this);
    if (!known) this.add(OrderEvent.renew());
  }
  override close() {
    open.delete(this);
    super.close();
  }

  /**
   * Sends a change once the order is loaded. If there is no response, `confirmationIn` looks for the change in the
   * order. Whatever the outcome, all open blocs of the order load it again afterwards. Pass `contents` that the member may
   * correct between two tries, such as a password: otherwise, the second try sends nothing if the first has arrived.
   */
  async #change(
    field: "completing" | "receiving" | "processing" | "requestingPickup" | "cancelling",
    request: (changed: { id: number; order: TransactionModel }) => Promise<string>,
    confirmationIn: (order: TransactionModel, before: TransactionModel) => string | false,
    work: Work<OrderState>,
    contents?: unknown,
  ) {
    const confirmation = async () => {
      const order = valueIn(this.state.order) ?? (await getOrder(this.key));
      const send = () => request({ id: orderNumber(order), order });
      const find = async () => confirmationIn(await getOrder(this.key), order) || undefined;
      return this.#sending.send(send, find, [field, contents]);
    };
    await submit(this, field, confirmation(), work, () => {
      for (const bloc of open) if (bloc.key.id === this.key.id) bloc.add(OrderEvent.renew());
    });
  }

  async #followCourier(work: Work<OrderState>) {
    const order = valueIn(this.state.order);
    if (!order || courierKind(order) !== "sameDay") return;
    await load(this, "trackingGoSend", getGoSendTracking(this.key.id, work.signal), work);
  }

  /**
   * Loads the fine for a complaint. A completed order may have a fine, too: its page still shows where the goods went
   * back to.
   */
  async #followComplaint(order: TransactionModel, work: Work<OrderState>) {
    const isComplained = !isTopup(order) && ["complained", "complete"].includes(statusOf(order));
    const charge = isComplained ? getComplaintCharge(this.key.id, work.signal) : Promise.resolve(null);
    await load(this, "complaintCharge", charge, work);
  }
}
const change = { group: "change" };

/**
 * Delays an order with an open complaint until the request for the fine has ended. The complaint is at the top of the
 * page and is shown with its fine. If it appeared later, the rest would move down under the user's finger.
 */
async function withComplaint(order: Promise<TransactionModel>, complaint: Promise<unknown>) {
  const isKnown = Promise.allSettled([complaint]);
  if (statusOf(await order) === "complained") await isKnown;
  return order;
}

/** All open blocs of orders. A change in a form renews the page below the form through this set. */
const open = new Set<OrderBloc>();

const showPurchases = (status: TransactionStatusType) =>
  read(PurchaseListBloc).add(OrderListEvent.setSelectedStatus({ status }));
const renewSales = () => read(SaleListBloc).add(OrderListEvent.renew());
