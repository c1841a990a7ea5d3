import { pushNamedRoute } from "@/core/navigator";
import { pageData } from "@/core/page";
import { type UserWithdrawModel, withdrawalIdOf } from "./withdraw.model";

/** Opens the details of a movement after a tap. Does nothing for movements without details, such as sales. */
export function openWithdrawDetail(movement: UserWithdrawModel) {
  const withdraw_id = withdrawalIdOf(movement);
  if (withdraw_id !== null) tappedWithdrawals.to(pushNamedRoute("withdraw-detail", { withdraw_id }).entry, movement);
}

/** The tapped movement of each open details page, which shows the movement without waiting for the details. */
export const tappedWithdrawals = pageData<UserWithdrawModel>();
