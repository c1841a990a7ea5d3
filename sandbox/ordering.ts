import { type ApiCall, ok, Refusal } from "./api";
import { flag, text } from "./contract";
import { placeOrder } from "./ledger";
import { orderJson } from "./records/payment";
import type { Purchase } from "./world/orders";
import { paymentMethods } from "./world/paymentMethods";

/** The payment fields that the checkouts of the cart and of a single product share. */
export const payment = { payment_method: text, is_using_balance: flag };

interface GivenPayment {
  payment_method: string;
  is_using_balance: boolean;
  /** The payment provider. Only the checkout of a single product sends it. */
  payment_type?: string;
}

/** Places an order, and answers with its record. */
export function order(
  { var: { world, bank, settings } }: ApiCall,
  { payment_method, payment_type, is_using_balance: usesWallet }: GivenPayment,
  purchase: Omit<Purchase, "method" | "usesWallet">,
): Response {
  const method = paymentMethods.find(({ code }) => code === payment_method);
  if (!method) throw new Refusal(422, "Pilih metode pembayaran dulu ya.");
  if (payment_type !== undefined && payment_type !== settings.paymentType) {
    throw new Refusal(422, "Jenis pembayaran tidak dikenal.");
  }
  const placed = placeOrder(world, { ...purchase, method, usesWallet });
  bank.awaitTransfer(placed);
  return ok(orderJson(placed), "Pesanan berhasil dibuat.");
}
