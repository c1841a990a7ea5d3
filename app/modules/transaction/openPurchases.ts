import { goToNamedRoute } from "@/core/navigator";
import { switchTab } from "../navigation/navigation.bloc";
import { tabIndex } from "../navigation/navigation.model";

/** Leads to what the member has bought, in place of everything that is open. */
export function openPurchases() {
  switchTab(tabIndex("transaksi"));
  goToNamedRoute("navigation");
}
