import { anyText, dateTime, int, model, type RecordOf, record, text } from "@/core/record";

/** A parcel that goes back because of a complaint, or the one that replaces it. */
export const Return = record("Return", {
  address: text(),
  addressAlias: text(),
  regionCode: int(),
  receiver: text(),
  phone: anyText(),
  courierId: int(),
  courierCode: text(),
  courierName: text(),
  receiptNumber: anyText(),
  deliverAt: text(),
});
export type Return = RecordOf<typeof Return>;

/** The complaint about an order, in short. */
export const ComplainOfficialStore = record("ComplainOfficialStore", {
  id: int(),
  invoiceHasStoreId: int(),
  complaintNumber: text(),
  qty: int(),
  isActiveReceipt: int(),
  complaintAction: int(),
  storeId: int(),
  buyerId: int(),
  paymentExpiredAt: dateTime(),
  status: int(),
  createdAt: dateTime(),
  complainReturn: model(Return, { key: "return" }),
  replacement: model(Return),
});
export type ComplainOfficialStore = RecordOf<typeof ComplainOfficialStore>;
