import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import type { UserModel } from "@/modules/profile/profile.model";

/** Whoever joined with Google or Apple has no password and PIN until the profile is completed. */
export function needsCompleteProfile(user: UserModel | null): boolean {
  return user?.isSocialLogin === 1 && user.isFillPassPin !== 1;
}

/** Goes on, or leads such a member to complete the profile first. */
export function withCompleteProfile(goOn: () => void) {
  if (needsCompleteProfile(read(ProfileBloc).state.user)) pushNamedRoute("complete-profile");
  else goOn();
}
