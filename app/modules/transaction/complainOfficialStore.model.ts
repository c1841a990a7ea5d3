import { anyText, dateTime, int, model, type RecordOf, record, text } from "@/core/record";

/** A parcel that is sent because of a complaint: the returned goods, or their replacement. */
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

/** A summary of the complaint about an order from a certified store. */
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
