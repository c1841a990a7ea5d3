import { int, type RecordOf, real, record, text } from "@/core/record";

/** A voucher that lowers the seller's fee. */
export const VoucherModel = record("VoucherModel", {
  id: int({ required: true }),
  code: text({ required: true }),
  type: text({ required: true }),
  rate: real({ required: true }),
  /** "percentage" or "nominal" for a discount, "flat" if `rate` replaces the fee. */
  discountType: text({ required: true }),
  description: text({ or: "" }),
  validStart: text(),
  validEnd: text(),
  discountTitle: text({ or: "" }),
  discountSubtitle: text({ or: "" }),
  stock: int({ or: 0 }),
  createdAt: text(),
  updatedAt: text(),
  /** The remaining time, as text from the server. */
  validEndMessage: text({ or: "" }),
});
export type VoucherModel = RecordOf<typeof VoucherModel>;
