import { apiGet, nullIfGone } from "@/core/api";
import { anyText, int, model, money, type RecordOf, record, text } from "@/core/record";
import { UserModel } from "@/modules/profile/profile.model";

/** The fine that a seller pays before the goods come back, and the parcel that brings them back. */
export const ComplaintChargeModel = record("ComplaintChargeModel", {
  id: int({ required: true }),
  invoiceHasStoreId: int(),
  complainNumber: text(),
  complainAction: int(),
  amountFeePcs: money(),
  qty: int(),
  adminTrf: money(),
  total: money(),
  isActivePayment: int(),
  paymentPaidAt: text(),
  paymentMethod: text(),
  paymentAccountNumber: text(),
  paymentCode: text(),
  paymentChannel: text(),
  paymentChannelImage: text(),
  paymentChannelName: text(),
  paymentReceiveAmount: money(),
  paymentXenditFee: money(),
  paymentCurrency: text(),
  paymentStatus: text(),
  paymentExpiredAt: text(),
  isActiveReceipt: int(),
  address: text(),
  addressAlias: text({ key: "addressAlias" }),
  regionCode: anyText(),
  receiver: text(),
  phone: anyText(),
  courierId: int(),
  courierCode: text(),
  courierName: text(),
  receiptNumber: anyText(),
  deliverAt: text(),
  /** The status of the return: see `returnStepOf`. */
  status: int(),
  storeId: int(),
  buyerId: int(),
  createdAt: text(),
  updatedAt: text(),
  user: model(UserModel),
  expire: text(),
  type: text(),
});
export type ComplaintChargeModel = RecordOf<typeof ComplaintChargeModel>;

/** Loads the fine of a complaint; null if there is none. */
export async function getComplaintCharge(orderId: number, signal?: AbortSignal): Promise<ComplaintChargeModel | null> {
  const request = apiGet(`/complaint/show/charges/${orderId}`, { signal });
  return (await nullIfGone(request))?.data(model(ComplaintChargeModel)) ?? null;
}
