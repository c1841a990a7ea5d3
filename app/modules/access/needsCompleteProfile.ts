import { read } from "@/core/blocs";
import { delay } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import type { UserModel } from "@/modules/profile/profile.model";
import { signedInMember } from "@/modules/profile/signedInMember";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";

/** Members who joined with Google or Apple choose a password and a PIN only when they complete their profile. */
export function needsCompleteProfile(user: UserModel | null): boolean {
  return user?.isSocialLogin === 1 && user.isFillPassPin !== 1;
}

/** Opens the page for completing the profile, if the member has to. Returns whether the page was opened. */
export function leadsToCompleteProfile(): boolean {
  const isWanted = needsCompleteProfile(valueIn(read(ProfileBloc).state.user) ?? null);
  if (isWanted) pushNamedRoute("complete-profile");
  return isWanted;
}

const maxWait = 5000;

/**
 * Calls `goOn`, unless the member is known to have an incomplete profile: then the page for completing it opens. Does
 * nothing if the user cancels or leaves while the profile is loading.
 */
export async function withCompleteProfile(goOn: () => void) {
  if (session.isLoggedIn && !valueIn(read(ProfileBloc).state.user)) {
    // right after the start, the profile may still be loading
    const hasWaited = await whileWaiting(() => Promise.race([signedInMember(), delay(maxWait)]).then(() => true));
    if (!hasWaited) return;
  }
  if (!leadsToCompleteProfile()) goOn();
}
