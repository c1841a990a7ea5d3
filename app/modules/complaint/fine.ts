import { nowDateTime, parseDateOrNow } from "@/core/clock";
import { pushNamedRoute } from "@/core/navigator";
import { openPaymentPage } from "../payment/openPaymentPage";
import { TransactionModel } from "../transaction/transaction.model";
import type { ComplaintChargeModel } from "./complaint.model";

/** What a seller pays before his goods come back; null while nobody knows it. */
export const fineAmount = ({ amountFeePcs, qty }: ComplaintChargeModel) =>
  amountFeePcs === null ? null : amountFeePcs * (qty ?? 1);

/** The seller has begun to pay, and can go on: "Lanjut Bayar" stands in place of "Bayar Denda". */
export function hasPendingChargePayment(charge: ComplaintChargeModel): boolean {
  const { paymentCode, paymentChannel, paymentAccountNumber, paymentStatus, paymentExpiredAt } = charge;
  // what is over can only begin anew
  if (nowDateTime() > parseDateOrNow(paymentExpiredAt)) return false;
  if (paymentChannel !== "BCA_VA") return paymentCode !== null;
  return paymentAccountNumber !== null && paymentStatus === "PENDING";
}

/** It is still to be paid, and nobody has begun to, on any phone. */
export const isFineUntouched = (charge: ComplaintChargeModel) =>
  charge.paymentPaidAt === null && !hasPendingChargePayment(charge);

/** "Bayar Denda", by the number of the order. */
export const openFinePayment = (orderId: number) =>
  pushNamedRoute("charge-payment-complaint", { transaction_id: orderId });

/** "Lanjut Bayar". */
export const continueFinePayment = (charge: ComplaintChargeModel) => openPaymentPage(fineInvoice(charge));

/** A fine as the road of all payments knows it. */
export const fineInvoice = (charge: ComplaintChargeModel) =>
  TransactionModel({
    id: charge.id,
    type: "complaint_charge",
    idInvoiceToko: charge.invoiceHasStoreId,
    total: charge.total,
    adminTrf: charge.adminTrf,
    expiredAt: charge.paymentExpiredAt,
    accountNumber: charge.paymentAccountNumber,
    paymentCode: charge.paymentCode,
    paymentChannel: charge.paymentChannel,
    paymentChannelImage: charge.paymentChannelImage,
    paymentChannelName: charge.paymentChannelName,
    statusPayment: charge.paymentStatus?.toUpperCase(),
  });
