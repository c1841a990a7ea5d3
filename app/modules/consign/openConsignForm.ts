import { pushNamedRoute } from "@/core/navigator";
import { withCompleteProfile } from "../access/needsCompleteProfile";
import type { UserModel } from "../profile/profile.model";
import { ownStoreOf } from "../store/ownStore";

/** The form for a new product. Whoever has no store yet gives its address first. */
export function openConsignForm(user: UserModel) {
  if (ownStoreOf(user)?.status) pushNamedRoute("consign", { sale_type: "regular" });
  else withCompleteProfile(() => pushNamedRoute("store-address-info"));
}
