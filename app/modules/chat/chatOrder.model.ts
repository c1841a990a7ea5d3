/*
 * Declares nested records for an order: the order holds a list of order lines, and a line can hold
 * a product. The ids are required. A missing quantity has 0 to fall back on, missing lines an
 * empty list.
 */
import { int, list, model, money, type RecordOf, record, text } from "@/core/record";

export const ChatProductModel = record("ChatProductModel", {
  id: int({ required: true }),
  variantId: int(),
  name: text(),
  imageablePath: text(),
});

export const ProductOrderModel = record("ProductOrderModel", {
  id: int({ required: true }),
  qty: int({ or: 0 }),
  product: model(ChatProductModel),
});

/** The order that a message is about. */
export const InvoiceHasStoreModel = record("InvoiceHasStoreModel", {
  id: int({ required: true }),
  invoiceNumber: text({ or: "" }),
  status: int(),
  total: money(),
  productOrders: list(ProductOrderModel, { or: [] }),
});
export type InvoiceHasStoreModel = RecordOf<typeof InvoiceHasStoreModel>;
