import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { session } from "@/core/session";
import { ProfileBloc, ProfileEvent } from "./profile.bloc";
import type { UserModel } from "./profile.model";

/**
 * Returns the signed-in member, and waits for the profile if it is still loading. Returns null for a guest, or if the
 * profile can't be loaded.
 */
export async function signedInMember(): Promise<UserModel | null> {
  const profile = read(ProfileBloc);
  const isFailed = profile.state.user.status === "failed";
  if (session.isLoggedIn && isFailed) await profile.add(ProfileEvent.started());
  // waits for the load that is running, because a second load would abort it
  const { user } = await profile.until(({ user }) => user.status !== "waiting");
  return valueIn(user) ?? null;
}
