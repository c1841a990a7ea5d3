import { pushNamedRoute } from "@/core/navigator";
import { pageData } from "@/core/page";
import { type UserWithdrawModel, withdrawalIdOf } from "./withdraw.model";

/** Opens the details of a movement after a tap. Most movements have no details beyond what their list shows. */
export function openWithdrawDetail(movement: UserWithdrawModel) {
  const withdraw_id = withdrawalIdOf(movement);
  if (withdraw_id !== null) tappedWithdrawals.to(pushNamedRoute("withdraw-detail", { withdraw_id }).entry, movement);
}

/** The tapped movement for each open page. The page shows the movement without waiting for the details. */
export const tappedWithdrawals = pageData<UserWithdrawModel>();
