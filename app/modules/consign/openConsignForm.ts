import { pushNamedRoute } from "@/core/navigator";
import { type Page, pageData } from "@/core/page";
import { withCompleteProfile } from "@/modules/access/needsCompleteProfile";
import type { UserModel } from "@/modules/profile/profile.model";
import { ownStoreOf } from "@/modules/store/ownStore";

/**
 * Opens the form for a new product. If the member's store is not set up yet, opens the form for its address, or the
 * page for completing the profile if the member still has to do that.
 */
export function openConsignForm(user: UserModel) {
  if (ownStoreOf(user)?.status) openNewProduct();
  else withCompleteProfile(() => pushNamedRoute("store-address-info"));
}

export function openNewProduct() {
  taps.to(pushNamedRoute("consign", { sale_type: "regular" }).entry, true);
}
const taps = pageData<true>();

/** True if a tap has asked for a new product. After a reload or an app restart, the last product is continued. */
export const isNewProductWanted = (page: Page) => taps.at(page) === true;
