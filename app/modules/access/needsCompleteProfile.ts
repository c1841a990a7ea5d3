import { read } from "@/core/blocs";
import { delay } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import type { UserModel } from "@/modules/profile/profile.model";
import { signedInMember } from "@/modules/profile/signedInMember";
import { whileWaiting } from "@/ui/LoadingOverlay";

/** Whoever joined with Google or Apple has no password and PIN until the profile is completed. */
export function needsCompleteProfile(user: UserModel | null): boolean {
  return user?.isSocialLogin === 1 && user.isFillPassPin !== 1;
}

/** Leads such a member to complete the profile. False for anybody else, who needs no leading. */
export function leadsToCompleteProfile(): boolean {
  const isWanted = needsCompleteProfile(valueIn(read(ProfileBloc).state.user) ?? null);
  if (isWanted) pushNamedRoute("complete-profile");
  return isWanted;
}

const patience = 5000;

/** Goes on, or leads such a member to complete the profile first. */
export async function withCompleteProfile(goOn: () => void) {
  if (session.isLoggedIn && !valueIn(read(ProfileBloc).state.user)) {
    // right after the start nobody knows yet who the member is
    const hasWaited = await whileWaiting(() => Promise.race([signedInMember(), delay(patience)]).then(() => true));
    if (!hasWaited) return;
  }
  if (!leadsToCompleteProfile()) goOn();
}
