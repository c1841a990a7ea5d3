/*
 * Takes the buyer to the form for another solution while the seller has approved none, and
 * otherwise explains in a message why that is no longer possible.
 */
import { pushNamedRoute } from "@/core/navigator";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";

/** Opens "Ubah Solusi", unless the seller has already agreed to a solution. */
export function openChangeSolution(order: TransactionModel) {
  if (order.recomplainApprovedAt === null) {
    // `void` drops the result of the navigation, so both paths return nothing.
    return void pushNamedRoute("change-complaint-solution", { transaction_id: orderNumber(order) });
  }
  showMessageSheet({
    title: "Maaf",
    message:
      "Pengajuan perubahan solusi anda sudah disetujui penjual sehingga anda tidak dapat mengajukan perubahan solusi kembali.",
  });
}
