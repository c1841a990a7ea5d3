import { int, type RecordOf, real, record, text } from "@/core/record";

/** Lowers the fee that a seller pays. */
export const VoucherModel = record("VoucherModel", {
  id: int({ required: true }),
  code: text({ required: true }),
  type: text({ required: true }),
  rate: real({ required: true }),
  /** "percentage", or "flat" when the rate takes the fee's place. */
  discountType: text({ required: true }),
  description: text({ or: "" }),
  validStart: text(),
  validEnd: text(),
  discountTitle: text({ or: "" }),
  discountSubtitle: text({ or: "" }),
  stock: int({ or: 0 }),
  createdAt: text(),
  updatedAt: text(),
  /** How long it holds, in the server's words. */
  validEndMessage: text({ or: "" }),
});
export type VoucherModel = RecordOf<typeof VoucherModel>;
