import { int, money, type RecordOf, record, text } from "@/core/record";

/** A way to pay, with its terms. */
export const PaymentModel = record("PaymentModel", {
  /** Names the method to the server; see `walletPaymentMethod`. */
  channelCode: text({ required: true }),
  name: text({ required: true }),
  adjustmentName: text({ or: "" }),
  rate: text({ or: "0" }),
  fee: money(),
  /** The highest amount that can be paid this way; without it there is no limit. */
  max: money(),
  additionalFee: money(),
  isMaintenance: int(),
  maxWording: text(),
  isDisabled: int({ key: "isDisabled", or: 0 }),
  disabledReason: text({ key: "disabledReason", or: "" }),
  /** What is said while the method is being maintained. */
  description: text({ key: "maintenance_description" }),
  category: text({ or: "" }),
  imagePath: text({ or: "" }),
});
export type PaymentModel = RecordOf<typeof PaymentModel>;

/** Stands for a payment that the wallet's balance covers. */
export const walletPaymentMethod = PaymentModel({
  channelCode: "BALANCE",
  name: "BALANCE",
  adjustmentName: "Balance",
  category: "BALANCE",
});
