import { int, money, type RecordOf, record, text } from "@/core/record";

/** A payment method, with its fees and limits. */
export const PaymentModel = record("PaymentModel", {
  /** Identifies the method on the server. The wallet's code is in `walletPaymentMethod`. */
  channelCode: text({ required: true }),
  name: text({ required: true }),
  adjustmentName: text({ or: "" }),
  rate: text({ or: "0" }),
  fee: money(),
  /** The highest amount that can be paid with this method. Null if there is no limit. */
  max: money(),
  additionalFee: money(),
  isMaintenance: int(),
  maxWording: text(),
  isDisabled: int({ key: "isDisabled", or: 0 }),
  disabledReason: text({ key: "disabledReason", or: "" }),
  /** The text that is shown while the method is under maintenance. */
  description: text({ key: "maintenance_description" }),
  category: text({ or: "" }),
  imagePath: text({ or: "" }),
});
export type PaymentModel = RecordOf<typeof PaymentModel>;

/** The payment method of an order that the wallet covers completely. */
export const walletPaymentMethod = PaymentModel({
  channelCode: "BALANCE",
  name: "BALANCE",
  adjustmentName: "Balance",
  category: "BALANCE",
});
