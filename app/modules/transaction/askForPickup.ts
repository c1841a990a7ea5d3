import { askToConfirm } from "@/ui/askToConfirm";
import { openPickupRequest } from "./openOrder";
import type { TransactionModel } from "./transaction.model";

/** "Request Pickup": leads a seller who is sure to the page from which the courier is sent. */
export async function askForPickup(order: TransactionModel) {
  const isSure = await askToConfirm({
    title: "Request Pickup",
    message: "Apakah kamu yakin ingin melakukan request pickup sekarang?",
    no: "Batal",
    yes: "Yakin",
  });
  if (isSure) openPickupRequest(order);
}
