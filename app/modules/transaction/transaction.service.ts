import { apiGet, apiPost, UserFacingError } from "@/core/api";
import { BaseListModel, type ListPage, pageReader } from "@/core/paging";
import type { AdditionalDataModel } from "@/modules/product/product.model";
import type { GivenReason } from "@/modules/reason/reason.model";
import { type CourierKind, pickupService } from "./courierKind";
import { isCertifiedOrder, statusFilterText, type TransactionStatusType } from "./orderStatus";
import { TransactionModel } from "./transaction.model";

/**
 * Identifies an order, and says whether its buyer or its seller looks at it: the server sends each side different data.
 */
export interface OrderKey {
  /** The id of one store's part of the invoice. For a top-up, the id of its invoice. */
  readonly id: number;
  readonly isPurchase: boolean;
  /** Whether the order is a top-up. */
  readonly isTopup?: boolean;
}

export async function getOrderPage(
  page: number,
  { isPurchase, status }: { isPurchase: boolean; status: TransactionStatusType },
  signal: AbortSignal,
): Promise<ListPage<TransactionModel>> {
  const query = { page, paginate: 25, status: statusFilterText(status) };
  const options = { version: 2, query, signal };
  return orderPageOf(await apiGet(isPurchase ? "/purchase" : "/sale", options), page);
}
const orderPageOf = pageReader(BaseListModel(TransactionModel));

export async function getOrder({ id, isPurchase, isTopup }: OrderKey, signal?: AbortSignal): Promise<TransactionModel> {
  const path = isPurchase ? (isTopup ? "/purchase/voucher-topup" : "/purchase/detail/v2") : "/sale/detail/v2";
  return (await apiGet(`${path}/${id}`, { signal })).data(TransactionModel);
}

/** Completes an order for its buyer. The seller then gets the money. */
export async function finishOrder(id: number): Promise<string> {
  return (await apiPost(`/order/finish/${id}`, change)).confirmUnlessRefused();
}
export async function confirmOrderArrived(id: number): Promise<string> {
  return (await apiPost(`/order/arrive/${id}`, change)).confirmUnlessRefused();
}

/**
 * Sends the login data of a game account to the buyer. For an item without login data, `data` is empty and the call
 * only says that the seller has sent the item.
 */
export async function processAccountItem(id: number, data: readonly AdditionalDataModel[]): Promise<string> {
  const fields = Object.fromEntries(data.map(({ key, value }) => [`trading_data[${key}]`, value ?? ""]));
  const options = { handleError: true, fields };
  return (await apiPost(`/sale/account-item/process/${id}`, options)).confirm();
}

/** Requests a courier who picks up the parcel from the seller. */
export async function requestPickup(order: TransactionModel): Promise<string> {
  const service = pickupService(order);
  if (!service) throw new UserFacingError("Pesanan ini tidak perlu request pickup. Cek detail pengirimannya ya.");
  const path = pickupPaths[service] + orderNumber(order);
  return (await apiPost(path, { handleError: true })).confirmUnlessRefused();
}
const pickupPaths: Readonly<Record<Exclude<CourierKind, "regular">, string>> = {
  booked: "/sale/kiriminaja_request_pickup/",
  freight: "/sale/deliveree_request_pickup/",
  sameDay: "/sale/request_pickup/",
};

/**
 * Cancels an order. A certified store has to agree first if the buyer cancels. In all other cases, the order ends at
 * once.
 */
export async function cancelOrder(order: TransactionModel, { reason, customReason }: GivenReason): Promise<string> {
  const id = orderNumber(order);
  const ownWords = reason.isCustom ? customReason : "";
  if (isCertifiedOrder(order)) {
    const fields = { reason_id: String(reason.id), ...(ownWords && { custom_reason: ownWords }) };
    return (await apiPost(`/order/cancel/${id}`, { ...change, version: 2, fields })).confirm();
  }
  const fields = { cancellation_reason: ownWords || reason.name };
  (await apiPost(`/sale/cancellation/${id}`, { ...change, fields })).confirm();
  return "Transaksi telah berhasil dibatalkan.";
}

const change = { handleError: true, asSnackBar: true };

/** Returns the `id` for an `OrderKey`, by which most API calls and pages find an order. */
export const orderNumber = ({ idInvoiceToko, id }: TransactionModel): number => idInvoiceToko ?? id;
