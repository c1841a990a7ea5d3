import { apiGet, apiPost, UserFacingError } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { BaseListModel, type ListPage, pageReader } from "@/core/paging";
import type { AdditionalDataModel } from "../product/product.model";
import type { GivenReason } from "../reason/reason.model";
import { type CourierKind, pickupService } from "./courierKind";
import { isCertifiedOrder, statusFilterText, type TransactionStatusType } from "./orderStatus";
import { TransactionModel } from "./transaction.model";

/** Which order, and from which side: the server tells buyer and seller different things of it. */
export interface OrderKey {
  /** The number of one store's part, which stands for the order everywhere. */
  readonly id: number;
  readonly isPurchase: boolean;
  /** A top-up that the member has bought. */
  readonly isTopup?: boolean;
}

export async function getOrderPage(
  page: number,
  { isPurchase, status }: { isPurchase: boolean; status: TransactionStatusType },
  signal: AbortSignal,
): Promise<ListPage<TransactionModel>> {
  const query = { page, paginate: 25, status: statusFilterText(status) };
  const options = { headers: authorizedHeaders, version: 2, query, signal };
  return orderPageOf(await apiGet(isPurchase ? "/purchase" : "/sale", options), page);
}
const orderPageOf = pageReader(BaseListModel(TransactionModel));

export async function getOrder({ id, isPurchase, isTopup }: OrderKey, signal?: AbortSignal): Promise<TransactionModel> {
  const path = isPurchase ? (isTopup ? "/purchase/voucher-topup" : "/purchase/detail/v2") : "/sale/detail/v2";
  return (await apiGet(`${path}/${id}`, { headers: authorizedHeaders, signal })).data(TransactionModel);
}

/** The buyer has what he wanted, and the seller gets his money. */
export async function finishOrder(id: number): Promise<string> {
  return (await apiPost(`/order/finish/${id}`, change)).confirmUnlessRefused();
}
export async function confirmOrderArrived(id: number): Promise<string> {
  return (await apiPost(`/order/arrive/${id}`, change)).confirmUnlessRefused();
}

/** The seller hands over a game account, or says that he has sent the item, for which nothing needs to be told. */
export async function processAccountItem(id: number, data: readonly AdditionalDataModel[]): Promise<string> {
  const fields = Object.fromEntries(data.map(({ key, value }) => [`trading_data[${key}]`, value ?? ""]));
  const options = { headers: authorizedHeaders, handleError: true, fields };
  return (await apiPost(`/sale/account-item/process/${id}`, options)).confirm();
}

/** Sends a courier to the seller. */
export async function requestPickup(order: TransactionModel): Promise<string> {
  const service = pickupService(order);
  if (!service) throw new UserFacingError("Pesanan ini tidak perlu request pickup. Cek detail pengirimannya ya.");
  const options = { headers: authorizedHeaders, handleError: true };
  return (await apiPost(pickupPaths[service] + orderNumber(order), options)).confirmUnlessRefused();
}
const pickupPaths: Readonly<Record<Exclude<CourierKind, "regular">, string>> = {
  booked: "/sale/kiriminaja_request_pickup/",
  freight: "/sale/deliveree_request_pickup/",
  sameDay: "/sale/request_pickup/",
};

/** A certified store is asked whether it agrees; every other order ends at once. */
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

const change = { headers: authorizedHeaders, handleError: true, asSnackBar: true };

/** What names an order to the server and in addresses. */
export const orderNumber = ({ idInvoiceToko, id }: TransactionModel): number => idInvoiceToko ?? id;
