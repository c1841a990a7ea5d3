import { int, type RecordOf, real, record, text } from "@/core/record";

/** Lowers the fee that a seller pays. */
export const VoucherModel = record("VoucherModel", {
  id: int({ required: true }),
  code: text({ required: true }),
  type: text({ required: true }),
  rate: real({ required: true }),
  /** "percentage", or "flat" when the rate takes the fee's place. */
  discountType: text({ required: true }),
  description: text({ required: true }),
  validStart: text(),
  validEnd: text(),
  discountTitle: text({ required: true }),
  discountSubtitle: text({ required: true }),
  stock: int({ required: true }),
  createdAt: text(),
  updatedAt: text(),
  /** How long it holds, in the server's words. */
  validEndMessage: text({ required: true }),
});
export type VoucherModel = RecordOf<typeof VoucherModel>;
