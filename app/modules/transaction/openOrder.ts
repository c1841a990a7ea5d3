import { pushNamedRoute } from "@/core/navigator";
import { announceNews } from "@/core/news";
import { handedOver, type Page } from "@/core/page";
import { whileWaiting } from "@/ui/LoadingOverlay";
import { showFailure } from "@/ui/showFailure";
import { showMessageSheet } from "@/ui/showMessageSheet";
import { openProductFromCard } from "../product/openProductFromCard";
import { courierKind } from "./courierKind";
import { isAccountItem, isCertifiedOrder, isTopup, statusOf } from "./orderStatus";
import type { TrackedParcel } from "./trackedParcels";
import type { TransactionModel } from "./transaction.model";
import { getOrder, orderNumber } from "./transaction.service";

interface Viewer {
  /** The member has bought it; otherwise he sells it. */
  readonly isPurchase: boolean;
}

/** Every page of an order gets its number alone, and loads what it shows. */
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
 * The tap on the card of an order in a list, or on its "Lihat Detail". While others can still take over what was bought,
 * its product tells more than the order does.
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
  tapped.to(entry, order);
}
const tapped = handedOver<TransactionModel>();

/** The order whose card or chat button opened this page, until the page has its own; nothing after a link. */
export const tappedOrderOf = (page: Pick<Page, "id">): TransactionModel | undefined => tapped.at(page);

/** A product line of an order. */
export function openOrderedProduct({ productId, productVariantId, productName, productImage, type }: TransactionModel) {
  if (productId === null) return;
  openProductFromCard({ productId, productVariantId, name: productName, imageUrl: productImage, productType: type });
}

/** Where the parcel is. While its seller still has it, he gets to the code for the courier who prints the airway bill. */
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

/** The airway bill of an order's own parcel, or of one that a complaint has sent on its way. */
export function openParcelTracking(orderId: number, parcel: TrackedParcel) {
  pushNamedRoute("order-tracking", { transaction_id: orderId, parcel });
}

/**
 * The talk about an order. Certified stores have one for each customer: the order's own page leads there from its
 * header and its menus, all else to the order's.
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
    // its seller may have sent it since the page has asked
    const now = await whileWaiting((left) => getOrder({ id: id_invoice_toko, isPurchase: isBuyer }, left)).catch(
      showFailure,
    );
    if (!now) return;
    if (isUnsent(now)) {
      const who = from === "header" ? "" : "penjual ";
      const message = `Fitur chat dapat digunakan setelah ${who}mengirim barang & menginput resi ke sistem.`;
      return void showMessageSheet({ title: "Failed", message, align: "center" });
    }
    announceNews({ about: "order", id: id_invoice_toko });
    known = now;
  }
  if (from !== "bar" && isBuyer && isCertifiedOrder(order) && store?.id) {
    const { entry } = pushNamedRoute("chat-certified-seller", { store_id: store.id, id_invoice_toko });
    tapped.to(entry, known);
  } else pushNamedRoute("chat-seller", { id_invoice_toko, is_buyer: isBuyer });
}

const isUnsent = (order: TransactionModel) =>
  statusOf(order) === "waitDelivery" && !isAccountItem(order) && !isTopup(order);

/** "Lihat Detail Komplain". */
export function openOrderComplaint(order: TransactionModel, isBuyer: boolean) {
  pushNamedRoute("complaint", { id_invoice_toko: orderNumber(order), is_buyer: isBuyer });
}

/** Where a buyer says what is wrong. */
export function openComplaintForm(order: TransactionModel) {
  pushNamedRoute("complaint-form", { transaction_id: orderNumber(order) });
}

/** The steps that the order has taken. A top-up without a store's part goes by its invoice. */
export function openOrderHistory(order: TransactionModel) {
  pushNamedRoute("order-history", { transaction_id: order.idInvoiceToko ?? order.order?.invoiceId ?? order.id });
}

/** "Input Resi": promises the server's word when a number has been taken. */
export function openReceiptInput(transaction_id: number) {
  return pushNamedRoute<string>("input-receipt", { transaction_id });
}

/** The page from which a courier is sent to the seller. */
export function openPickupRequest(order: TransactionModel) {
  pushNamedRoute("pickup-request", { transaction_id: orderNumber(order) });
}

/** Buyer and seller have invoices of their own. */
export function openInvoice(order: TransactionModel, { isPurchase }: Viewer) {
  const number = isPurchase ? order.invoiceNumber : order.invoiceToko;
  if (number) pushNamedRoute("order-document", { kind: isTopup(order) ? "invoice-voucher" : "invoice", number });
}
export function openShippingLabel({ invoiceToko }: TransactionModel) {
  if (invoiceToko) pushNamedRoute("order-document", { kind: "shipping-label", number: invoiceToko });
}

/** What others said of the other side. */
export function openCounterpartRatings({ store, buyer }: TransactionModel, { isPurchase }: Viewer) {
  const user_id = isPurchase ? store?.userId : buyer?.id;
  if (isPurchase && store?.id && store.isCertified === 1) pushNamedRoute("rating-store-view", { store_id: store.id });
  else if (user_id) pushNamedRoute("rating-user-view", { user_id, is_purchase: isPurchase });
}
