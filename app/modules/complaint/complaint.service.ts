import { ApiError, type ApiResponse, apiGet, apiPost } from "@/core/api";
import { createdIn } from "@/core/created";
import { list } from "@/core/record";
import { messageFiles } from "@/modules/chat/chatMessage";
import type { OrderPayment } from "@/modules/payment/beginPayment";
import { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import type { PickedFile } from "@/platform/files";
import { ComplaintModel, ComplaintTypeModel, FineCheckoutModel } from "./complaint.model";

/*
 * Most calls find a complaint by the id of its order, which is one store's part of an invoice. Some calls need the id
 * of the fine or, for a certified store, the id of the complaint.
 */

export async function getComplaintChats(
  orderId: number,
  { isBuyer }: { isBuyer: boolean },
  signal?: AbortSignal,
): Promise<ComplaintModel> {
  const path = `/complaint/${isBuyer ? "buy" : "sale"}/${orderId}`;
  return (await apiGet(path, { signal })).data(ComplaintModel);
}

/** Loads the problems with a delivery, the solutions for goods that have arrived, or both (null). */
export async function getComplaintTypes(
  type: "delivery" | "solution" | null,
  signal?: AbortSignal,
): Promise<readonly ComplaintTypeModel[]> {
  const options = { query: type ? { type } : undefined, signal };
  return (await apiGet("/complaint/list/data/get", options)).data(list(ComplaintTypeModel, { required: true }));
}

/** A line of the order that the buyer complains about. */
export interface ComplainedLine {
  readonly productOrderId: number;
  readonly qty: number;
  /** For each piece, in rupiah; null if the buyer asks for no reduction. */
  readonly priceReduction: number | null;
}
export interface ComplaintFiling {
  /** The id of a `ComplaintTypeModel`. */
  readonly solution: number;
  readonly reason: string;
  readonly unboxingLink: string;
  readonly lines: readonly ComplainedLine[];
  /** One entry for each photo slot; null if the slot is empty. */
  readonly photos: readonly (PickedFile | null)[];
}

/** Files a complaint, or changes the solution that the buyer asks for. */
export async function submitComplaint(orderId: number, filing: ComplaintFiling): Promise<string> {
  const { solution, reason, unboxingLink, lines, photos } = filing;
  const complaints = lines.flatMap(({ productOrderId, qty, priceReduction }, index) => [
    [`complaints[${index}][order_id]`, String(productOrderId)],
    [`complaints[${index}][qty]`, String(qty)],
    ...(priceReduction === null ? [] : [[`complaints[${index}][price_reduction]`, String(priceReduction)]]),
  ]);
  const response = await apiPost(`/complaint/request/${orderId}`, {
    ...change,
    version: 2,
    fields: { solution: String(solution), reason, unboxing_link: unboxingLink, ...Object.fromEntries(complaints) },
    files: photos.flatMap((photo, place) => (photo ? [{ fieldName: `images[${place}]`, files: [photo] }] : [])),
  });
  return response.confirm();
}

/** Cancels the complaint. The order then counts as finished. */
export const cancelComplaint = (orderId: number) => act(`/complaint/cancel/${orderId}`, { fields: { reason: "-" } });
export const complaintAdminHelp = (orderId: number) => act(`/complaint/admin/${orderId}`);
export async function approveSolutionComplaint(orderId: number): Promise<string> {
  return (await apiPost(`/complaint/approved/${orderId}`, change)).confirm();
}
/** Completes the complaint for the seller. The money then goes to buyer and seller, as the solution says. */
export const completeComplaint = (orderId: number) => act(`/complaint/completed/${orderId}`);
/** The buyer confirms that the replacement has arrived. */
export const confirmReplacementComplaint = (complaintId: number) =>
  act(`/complaint/confirm-replacement/${complaintId}`, { version: 2 });

interface ReturnReceipt {
  /** The id of the complaint for a certified store, otherwise the id of the fine. */
  readonly id: number;
  readonly isCertified: boolean;
  readonly courier?: string;
  readonly receiptNumber?: string;
  /** The login data of a game's account, so that the seller can use it again. */
  readonly fields?: Readonly<Record<string, string>>;
}
/** Reports that the buyer has sent the goods back. */
export function inputReceipt({ id, isCertified, courier, receiptNumber, fields }: ReturnReceipt): Promise<string> {
  const path = isCertified ? "/complaint/input-receipt/" : "/complaint/receipt/charges/";
  const receipt = { ...(courier && { courier }), ...(receiptNumber && { receipt_number: receiptNumber }), ...fields };
  return act(path + id, { fields: receipt, version: isCertified ? 2 : 1 });
}

/** Loads how a fine can be paid; null if the seller has no address for the returned goods. */
export async function getPaymentCharges(chargeId: number, signal?: AbortSignal): Promise<FineCheckoutModel | null> {
  try {
    const response = await apiGet(`/complaint/payment/charges/${chargeId}`, { signal });
    return response.data(FineCheckoutModel);
  } catch (error) {
    if (error instanceof ApiError && error.errorCode === "ECA-402") return null;
    throw error;
  }
}

/** Starts the payment of a fine. Resolves to the fine with the data for its payment page. */
export async function payComplaintCharge(
  chargeId: number,
  { paymentMethod, isUsingBalance, addressId }: OrderPayment & { readonly addressId: number | null },
): Promise<ComplaintChargeModel> {
  const fields = {
    payment_method: paymentMethod,
    is_using_balance: isUsingBalance ? "1" : "0",
    address: addressId === null ? "" : String(addressId),
  };
  const response = await apiPost(`/complaint/payment/charges/${chargeId}`, { ...change, fields });
  return createdIn(response, ComplaintChargeModel);
}

/** Sends a text. There is no error message here: the chat itself shows what was refused. */
export async function sendComplaintChat(
  orderId: number,
  message: string,
  replyId: number | null,
  signal: AbortSignal,
): Promise<void> {
  const fields = { message: message || "-", type: "text", ...(replyId !== null && { reply_id: String(replyId) }) };
  (await apiPost(`/complaint/${orderId}`, { fields, signal })).confirmUnlessRefused();
}

/** Sends a picture, or a video with its preview image. */
export async function sendComplaintChatMedia(
  orderId: number,
  message: { media: PickedFile; thumbnail: PickedFile | null },
  signal: AbortSignal,
): Promise<void> {
  const size = { media_width: "200", media_height: "200" };
  const fields = { message: "-", ...(message.thumbnail ? { type: "video", ...size } : { type: "image" }) };
  const files = messageFiles("multifile", message);
  (await apiPost(`/complaint/${orderId}`, { fields, files, signal })).confirmUnlessRefused();
}

const change = { handleError: true, asSnackBar: true };

/** Sends an action. The response contains `success` only if the action was refused. */
async function act(path: string, options: { fields?: Record<string, string>; version?: number } = {}) {
  const response: ApiResponse = await apiPost(path, { ...change, ...options });
  return response.confirmUnlessRefused();
}
