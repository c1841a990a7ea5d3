import { pushNamedRoute } from "@/core/navigator";
import { handedOver } from "@/core/page";
import { type UserWithdrawModel, withdrawalIdOf } from "./withdraw.model";

/** The tap on a movement; most say everything in their list. */
export function openWithdrawDetail(movement: UserWithdrawModel) {
  const withdraw_id = withdrawalIdOf(movement);
  if (withdraw_id !== null) tappedWithdrawals.to(pushNamedRoute("withdraw-detail", { withdraw_id }).entry, movement);
}

/** What the list knew, to be shown at once. */
export const tappedWithdrawals = handedOver<UserWithdrawModel>();
