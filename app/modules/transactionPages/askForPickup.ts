import { askToConfirm } from "@/ui/askToConfirm";
import { openPickupRequest } from "../transaction/openOrder";
import type { TransactionModel } from "../transaction/transaction.model";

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
