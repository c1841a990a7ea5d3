import { ApiError, type ApiResponse, apiGet, apiPost, unlessGone } from "@/core/api";
import { authorizedHeaders } from "@/core/headers";
import { list, model } from "@/core/record";
import type { PickedFile } from "@/platform/files";
import type { OrderPayment } from "../payment/beginPayment";
import { ComplaintChargeModel, ComplaintModel, ComplaintTypeModel, FineCheckoutModel } from "./complaint.model";

/*
 * Complaints go by the number of their order, which is one store's part of an invoice; fines and the complaints about
 * certified stores have numbers of their own.
 */

export async function getComplaintChats(
  orderId: number,
  { isBuyer }: { isBuyer: boolean },
  signal?: AbortSignal,
): Promise<ComplaintModel> {
  const path = `/complaint/${isBuyer ? "buy" : "sale"}/${orderId}`;
  return (await apiGet(path, { headers: authorizedHeaders, signal })).data(ComplaintModel);
}

/** What can be wrong with a parcel on its way, what a buyer can want for goods that came, or both. */
export async function getComplaintTypes(
  type: "delivery" | "solution" | null,
  signal?: AbortSignal,
): Promise<readonly ComplaintTypeModel[]> {
  const options = { headers: authorizedHeaders, query: type ? { type } : undefined, signal };
  return (await apiGet("/complaint/list/data/get", options)).data(list(ComplaintTypeModel, { required: true }));
}

/** A line of the order that is complained of. */
export interface ComplainedLine {
  readonly productOrderId: number;
  readonly qty: number;
  /** For each piece, in rupiah; null where nobody wants one. */
  readonly priceReduction: number | null;
}
export interface ComplaintFiling {
  /** The number of a `ComplaintTypeModel`. */
  readonly solution: number;
  readonly reason: string;
  readonly unboxingLink: string;
  readonly lines: readonly ComplainedLine[];
  /** By their places in the form, of which some stay empty. */
  readonly photos: readonly (PickedFile | null)[];
}

/** Files a complaint, or changes what its buyer wants. */
export async function submitComplaint(orderId: number, filing: ComplaintFiling): Promise<string> {
  const { solution, reason, unboxingLink, lines, photos } = filing;
  const complaints = lines.flatMap(({ productOrderId, qty, priceReduction }, index) => [
    [`complaints[${index}][order_id]`, String(productOrderId)],
    [`complaints[${index}][qty]`, String(qty)],
    ...(priceReduction === null ? [] : [[`complaints[${index}][price_reduction]`, String(priceReduction)]]),
  ]);
  const answer = await apiPost(`/complaint/request/${orderId}`, {
    ...change,
    version: 2,
    fields: { solution: String(solution), reason, unboxing_link: unboxingLink, ...Object.fromEntries(complaints) },
    files: photos.flatMap((photo, place) => (photo ? [{ fieldName: `images[${place}]`, files: [photo] }] : [])),
  });
  return answer.confirm();
}

/** The order counts as finished then. */
export const cancelComplaint = (orderId: number) => act(`/complaint/cancel/${orderId}`, { fields: { reason: "-" } });
export const complaintAdminHelp = (orderId: number) => act(`/complaint/admin/${orderId}`);
export async function approveSolutionComplaint(orderId: number): Promise<string> {
  return (await apiPost(`/complaint/approved/${orderId}`, change)).confirm();
}
/** The seller agrees, and the money is divided. */
export const completeComplaint = (orderId: number) => act(`/complaint/completed/${orderId}`);
/** The buyer has got other goods in place of the first. */
export const confirmReplacementComplaint = (complaintId: number) =>
  act(`/complaint/confirm-replacement/${complaintId}`, { version: 2 });

interface ReturnReceipt {
  /** The number of the complaint about a certified store, or else of the fine. */
  readonly id: number;
  readonly isCertified: boolean;
  readonly courier?: string;
  readonly receiptNumber?: string;
  /** What gets the seller back into a game account. */
  readonly fields?: Readonly<Record<string, string>>;
}
/** The buyer has sent the goods back. */
export function inputReceipt({ id, isCertified, courier, receiptNumber, fields }: ReturnReceipt): Promise<string> {
  const path = isCertified ? "/complaint/input-receipt/" : "/complaint/receipt/charges/";
  const receipt = { ...(courier && { courier }), ...(receiptNumber && { receipt_number: receiptNumber }), ...fields };
  return act(path + id, { fields: receipt, version: isCertified ? 2 : 1 });
}

/** The fine of a complaint; null while there is none. */
export async function getComplaintCharge(orderId: number, signal?: AbortSignal): Promise<ComplaintChargeModel | null> {
  const request = apiGet(`/complaint/show/charges/${orderId}`, { headers: authorizedHeaders, signal });
  return (await unlessGone(request))?.data(model(ComplaintChargeModel)) ?? null;
}

/** How a fine can be paid; null for a seller who has no address yet to which the goods could come back. */
export async function getPaymentCharges(chargeId: number, signal?: AbortSignal): Promise<FineCheckoutModel | null> {
  try {
    const answer = await apiGet(`/complaint/payment/charges/${chargeId}`, { headers: authorizedHeaders, signal });
    return answer.data(FineCheckoutModel);
  } catch (error) {
    if (error instanceof ApiError && error.errorCode === "ECA-402") return null;
    throw error;
  }
}

/** Promises the fine with what its payment page needs. */
export async function payComplaintCharge(
  chargeId: number,
  { paymentMethod, isUsingBalance, addressId }: OrderPayment & { readonly addressId: number | null },
): Promise<ComplaintChargeModel> {
  const fields = {
    payment_method: paymentMethod,
    is_using_balance: isUsingBalance ? "1" : "0",
    address: addressId === null ? "" : String(addressId),
  };
  return (await apiPost(`/complaint/payment/charges/${chargeId}`, { ...change, fields })).data(ComplaintChargeModel);
}

/** The chat itself tells what was refused. */
export async function sendComplaintChat(
  orderId: number,
  message: string,
  replyId: number | null,
  signal: AbortSignal,
): Promise<void> {
  const fields = { message: message || "-", type: "text", ...(replyId !== null && { reply_id: String(replyId) }) };
  (await apiPost(`/complaint/${orderId}`, { headers: authorizedHeaders, fields, signal })).confirmUnlessRefused();
}

/** A picture, or a video with the picture that stands for it. */
export async function sendComplaintChatMedia(
  orderId: number,
  { media, thumbnail }: { media: PickedFile; thumbnail: PickedFile | null },
  signal: AbortSignal,
): Promise<void> {
  const size = { media_width: "200", media_height: "200" };
  const answer = await apiPost(`/complaint/${orderId}`, {
    headers: authorizedHeaders,
    fields: { message: "-", type: thumbnail ? "video" : "image", ...(thumbnail && size) },
    files: [
      { fieldName: "multifile", files: [media] },
      ...(thumbnail ? [{ fieldName: "thumbnail", files: [thumbnail] }] : []),
    ],
    signal,
  });
  answer.confirmUnlessRefused();
}

const change = { headers: authorizedHeaders, handleError: true, asSnackBar: true };

/** These speak of success only to deny it. */
async function act(path: string, options: { fields?: Record<string, string>; version?: number } = {}) {
  const answer: ApiResponse = await apiPost(path, { ...change, ...options });
  return answer.confirmUnlessRefused();
}
