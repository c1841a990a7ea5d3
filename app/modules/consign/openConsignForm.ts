import { pushNamedRoute } from "@/core/navigator";
import { handedOver, type Page } from "@/core/page";
import { withCompleteProfile } from "../access/needsCompleteProfile";
import type { UserModel } from "../profile/profile.model";
import { ownStoreOf } from "../store/ownStore";

/** The form for a new product. Whoever has no store yet gives its address first. */
export function openConsignForm(user: UserModel) {
  if (ownStoreOf(user)?.status) openNewProduct();
  else withCompleteProfile(() => pushNamedRoute("store-address-info"));
}

export function openNewProduct() {
  taps.to(pushNamedRoute("consign", { sale_type: "regular" }).entry, true);
}
const taps = handedOver<true>();

/** Somebody has asked for a new product; a reload or the app's return only goes on with the last one. */
export const isNewProductWanted = (page: Page) => taps.at(page) === true;
