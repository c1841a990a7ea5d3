import { nowDateTime, parseDateOrNow } from "@/core/clock";
import { pushNamedRoute } from "@/core/navigator";
import { openPaymentPage } from "@/modules/payment/openPaymentPage";
import type { ComplaintChargeModel } from "@/modules/transaction/complaintCharge";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { useIsCountdownOver } from "@/ui/countdown";

/** The fine that a seller pays before the goods come back; null if it is unknown. */
export const fineAmount = ({ amountFeePcs, qty }: ComplaintChargeModel) =>
  amountFeePcs === null ? null : amountFeePcs * (qty ?? 1);

/**
 * Whether the seller has started a payment that can be continued. The button is then "Lanjut Bayar" instead of "Bayar
 * Denda".
 */
function hasPendingChargePayment(charge: ComplaintChargeModel): boolean {
  const { paymentCode, paymentChannel, paymentAccountNumber, paymentStatus } = charge;
  const end = endOf(charge);
  // an expired payment can't be continued, only started again
  if (end && nowDateTime() >= end) return false;
  if (paymentChannel !== "BCA_VA") return paymentCode !== null;
  return paymentAccountNumber !== null && paymentStatus === "PENDING";
}

const endOf = ({ paymentExpiredAt }: ComplaintChargeModel) =>
  paymentExpiredAt === null ? null : parseDateOrNow(paymentExpiredAt);

/** Like `hasPendingChargePayment`, but also updates an open page when the time to pay ends. */
export function useIsFineBegun(charge: ComplaintChargeModel): boolean {
  const isOver = useIsCountdownOver(endOf(charge));
  return !isOver && hasPendingChargePayment(charge);
}

/** Whether the fine is unpaid, and there is no started payment to continue, not even from another phone. */
export const canStartFinePayment = (charge: ComplaintChargeModel) =>
  charge.paymentPaidAt === null && !hasPendingChargePayment(charge);

/** Opens the page where the seller of this order starts to pay the fine: "Bayar Denda". */
export const openFinePayment = (orderId: number) =>
  pushNamedRoute("charge-payment-complaint", { transaction_id: orderId });

/** Continues a payment that was started: "Lanjut Bayar". */
export const continueFinePayment = (charge: ComplaintChargeModel) => openPaymentPage(fineInvoice(charge));

/**
 * Converts a fine to an order, which the payment pages need. `chosenMethod` is used if the fine names no payment
 * channel.
 */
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
