import { pushNamedRoute } from "@/core/navigator";
import { openPaymentPage } from "../payment/openPaymentPage";
import { TransactionModel } from "../transaction/transaction.model";
import type { ComplaintChargeModel } from "./complaint.model";

/** What a seller pays before his goods come back; null while nobody knows it. */
export const fineAmount = ({ amountFeePcs, qty }: ComplaintChargeModel) =>
  amountFeePcs === null ? null : amountFeePcs * (qty ?? 1);

/** The seller has begun to pay, and can go on: "Lanjut Bayar" stands in place of "Bayar Denda". */
export function hasPendingChargePayment(charge: ComplaintChargeModel): boolean {
  const { paymentCode, paymentChannel, paymentAccountNumber, paymentStatus } = charge;
  if (paymentChannel !== "BCA_VA") return paymentCode !== null;
  return paymentAccountNumber !== null && paymentStatus === "PENDING";
}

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
