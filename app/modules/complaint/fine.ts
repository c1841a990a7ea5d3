import { nowDateTime, parseDateOrNow } from "@/core/clock";
import { pushNamedRoute } from "@/core/navigator";
import { useHasPassed } from "@/ui/countdown";
import { openPaymentPage } from "../payment/openPaymentPage";
import { TransactionModel } from "../transaction/transaction.model";
import type { ComplaintChargeModel } from "./complaint.model";

/** What a seller pays before his goods come back; null while nobody knows it. */
export const fineAmount = ({ amountFeePcs, qty }: ComplaintChargeModel) =>
  amountFeePcs === null ? null : amountFeePcs * (qty ?? 1);

/** The seller has begun to pay, and can go on: "Lanjut Bayar" stands in place of "Bayar Denda". */
function hasPendingChargePayment(charge: ComplaintChargeModel): boolean {
  const { paymentCode, paymentChannel, paymentAccountNumber, paymentStatus } = charge;
  const end = endOf(charge);
  // what is over can only begin anew
  if (end && nowDateTime() >= end) return false;
  if (paymentChannel !== "BCA_VA") return paymentCode !== null;
  return paymentAccountNumber !== null && paymentStatus === "PENDING";
}

const endOf = ({ paymentExpiredAt }: ComplaintChargeModel) =>
  paymentExpiredAt === null ? null : parseDateOrNow(paymentExpiredAt);

/** The same for a page that is open when the time to pay ends. */
export function useIsFineBegun(charge: ComplaintChargeModel): boolean {
  const isOver = useHasPassed(endOf(charge));
  return !isOver && hasPendingChargePayment(charge);
}

/** It is still to be paid, and nobody has begun to, on any phone. */
export const isFineUntouched = (charge: ComplaintChargeModel) =>
  charge.paymentPaidAt === null && !hasPendingChargePayment(charge);

/** "Bayar Denda", by the number of the order. */
export const openFinePayment = (orderId: number) =>
  pushNamedRoute("charge-payment-complaint", { transaction_id: orderId });

/** "Lanjut Bayar". */
export const continueFinePayment = (charge: ComplaintChargeModel) => openPaymentPage(fineInvoice(charge));

/** A fine as the road of all payments knows it. What has just been chosen leads on where the answer names no channel. */
export const fineInvoice = (charge: ComplaintChargeModel, chosenMethod: string | null = null) =>
  TransactionModel({
    id: charge.id,
    type: "complaint_charge",
    idInvoiceToko: charge.invoiceHasStoreId,
    total: charge.total,
    adminTrf: charge.adminTrf,
    expiredAt: charge.paymentExpiredAt,
    accountNumber: charge.paymentAccountNumber,
    paymentCode: charge.paymentCode,
    paymentChannel: charge.paymentChannel ?? chosenMethod,
    paymentChannelImage: charge.paymentChannelImage,
    paymentChannelName: charge.paymentChannelName,
    statusPayment: charge.paymentStatus?.toUpperCase(),
  });
