import { pushNamedRoute } from "@/core/navigator";
import { announceNews } from "@/core/news";
import { type Page, pageData } from "@/core/page";
import { openProductFromCard } from "@/modules/product/openProductFromCard";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { showFailure } from "@/ui/popups/showFailure";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { courierKind } from "./courierKind";
import { isAccountItem, isCertifiedOrder, isTopup, statusOf } from "./orderStatus";
import type { TrackedParcel } from "./trackedParcels";
import type { TransactionModel } from "./transaction.model";
import { getOrder, orderNumber } from "./transaction.service";

interface Viewer {
  /** Whether the member is the buyer of the order. Otherwise, the member is its seller. */
  readonly isPurchase: boolean;
}

export function openOrder(transaction_id: number, { isPurchase }: Viewer) {
  return pushNamedRoute("transaction", { transaction_id, is_purchase: isPurchase });
}
function openTopupOrder(transaction_id: number, { isPurchase }: Viewer) {
  return pushNamedRoute("voucher-topup-transaction", {
    transaction_id,
    is_purchase: isPurchase,
    type: "voucher_topup",
  });
}

/**
 * Opens an order after a tap on its card in a list, or on the card's button "Lihat Detail" or "Selesaikan". While other
 * buyers can still take over the goods, the product's page opens instead, because it says more than the order's page.
 * While a certified store has to confirm the order, only the button opens the product's page.
 */
export function openOrderFromCard(order: TransactionModel, { isPurchase, by }: Viewer & { by: "card" | "button" }) {
  const isContested = !isTopup(order) && statusOf(order) === "waitConfirmation";
  const product = order.productOrders?.[0];
  if (isContested && product?.productId && (by === "button" || !isCertifiedOrder(order))) {
    return openOrderedProduct(product);
  }
  const { entry } = isTopup(order)
    ? openTopupOrder(by === "button" ? order.id : orderNumber(order), { isPurchase })
    : openOrder(orderNumber(order), { isPurchase });
  passedOrder.to(entry, order);
}
const passedOrder = pageData<TransactionModel>();

/**
 * The order as the previous page knew it, so that this page doesn't have to wait for it. Undefined if the previous page
 * has passed no order, and after a link or a reload.
 */
export const orderFromPreviousPage = (page: Pick<Page, "id">): TransactionModel | undefined => passedOrder.at(page);

/** Opens the product in one line of an order. */
export function openOrderedProduct({ productId, productVariantId, productName, productImage, type }: TransactionModel) {
  if (productId === null) return;
  openProductFromCard({ productId, productVariantId, name: productName, imageUrl: productImage, productType: type });
}

/**
 * Opens the page that tracks the parcel. If the courier prints the airway bill, a seller who still has the parcel gets
 * the page with the booking code for the courier instead.
 */
export function openTracking(order: TransactionModel, { isPurchase }: Viewer) {
  const transaction_id = orderNumber(order);
  const kind = courierKind(order);
  if (kind === "sameDay") pushNamedRoute("same-day-tracking", { transaction_id });
  else if (kind === "freight") {
    pushNamedRoute("freight-tracking", { transaction_id, receipt_number: order.receiptNumber });
  } else if (!isPurchase && kind === "booked" && statusOf(order) === "waitDelivery") {
    pushNamedRoute("detail-booking-code", { transaction_id });
  } else openParcelTracking(transaction_id, "main");
}

/**
 * Opens the tracking of a parcel by its airway bill: the order's own parcel, or one that was sent because of a
 * complaint.
 */
export function openParcelTracking(orderId: number, parcel: TrackedParcel) {
  pushNamedRoute("order-tracking", { transaction_id: orderId, parcel });
}

/**
 * Opens the chat about an order, or says that the chat can't be used before the parcel is sent. If the store is
 * certified, the header and the menus of the buyer's order page open the chat with the store instead, which covers all
 * of the buyer's orders there.
 */
export async function openOrderChat(
  order: TransactionModel,
  isBuyer: boolean,
  from: "header" | "menu" | "bar" = "bar",
) {
  const { store } = order;
  const id_invoice_toko = orderNumber(order);
  let known = order;
  if (isUnsent(order)) {
    // the seller may have sent the goods since the page loaded the order
    const now = await whileWaiting((left) => getOrder({ id: id_invoice_toko, isPurchase: isBuyer }, left)).catch(
      showFailure,
    );
    if (!now) return;
    if (isUnsent(now)) {
      const who = from === "header" ? "" : "penjual ";
      const message = `Fitur chat dapat digunakan setelah ${who}mengirim barang & menginput resi ke sistem.`;
      return void showMessageSheet({ title: "Failed", message });
    }
    announceNews({ about: "order", id: id_invoice_toko });
    known = now;
  }
  if (from !== "bar" && isBuyer && isCertifiedOrder(order) && store?.id) {
    const { entry } = pushNamedRoute("chat-certified-seller", { store_id: store.id, id_invoice_toko });
    passedOrder.to(entry, known);
  } else pushNamedRoute("chat-seller", { id_invoice_toko, is_buyer: isBuyer });
}

const isUnsent = (order: TransactionModel) =>
  statusOf(order) === "waitDelivery" && !isAccountItem(order) && !isTopup(order);

/** Opens the complaint about an order ("Lihat Detail Komplain"). */
export function openOrderComplaint(order: TransactionModel, isBuyer: boolean) {
  pushNamedRoute("complaint", { id_invoice_toko: orderNumber(order), is_buyer: isBuyer });
}

/** Opens the form in which a buyer complains about an order. */
export function openComplaintForm(order: TransactionModel) {
  pushNamedRoute("complaint-form", { transaction_id: orderNumber(order) });
}

/** Opens the history of an order. A top-up without the id of a store's part is found by the id of its invoice. */
export function openOrderHistory(order: TransactionModel) {
  pushNamedRoute("order-history", { transaction_id: order.idInvoiceToko ?? order.order?.invoiceId ?? order.id });
}

/**
 * Opens the form for the receipt number ("Input Resi"). Resolves with the server's confirmation when the number is
 * saved.
 */
export function openReceiptInput(transaction_id: number) {
  return pushNamedRoute<string>("input-receipt", { transaction_id });
}

/** Opens the page on which a seller requests a courier. */
export function openPickupRequest(order: TransactionModel) {
  pushNamedRoute("pickup-request", { transaction_id: orderNumber(order) });
}

/** Opens the invoice of an order. Buyer and seller have different invoices. */
export function openInvoice(order: TransactionModel, { isPurchase }: Viewer) {
  const number = isPurchase ? order.invoiceNumber : order.invoiceToko;
  if (number) pushNamedRoute("order-document", { kind: isTopup(order) ? "invoice-voucher" : "invoice", number });
}
export function openShippingLabel({ invoiceToko }: TransactionModel) {
  if (invoiceToko) pushNamedRoute("order-document", { kind: "shipping-label", number: invoiceToko });
}

/** Opens the ratings of the other side: the seller's for a buyer, the buyer's for a seller. */
export function openCounterpartRatings({ store, buyer }: TransactionModel, { isPurchase }: Viewer) {
  const user_id = isPurchase ? store?.userId : buyer?.id;
  if (isPurchase && store?.id && store.isCertified === 1) pushNamedRoute("rating-store-view", { store_id: store.id });
  else if (user_id) pushNamedRoute("rating-user-view", { user_id, is_purchase: isPurchase });
}
