import { openPickupRequest } from "@/modules/transaction/openOrder";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { askToConfirm } from "@/ui/popups/askToConfirm";

/** Asks the seller to confirm "Request Pickup", then opens the page that requests the courier. */
export async function askForPickup(order: TransactionModel) {
  const isSure = await askToConfirm({
    title: "Request Pickup",
    message: "Apakah kamu yakin ingin melakukan request pickup sekarang?",
    no: "Batal",
    yes: "Yakin",
  });
  if (isSure) openPickupRequest(order);
}
