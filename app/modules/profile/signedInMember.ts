import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { session } from "@/core/session";
import { ProfileBloc, ProfileEvent } from "./profile.bloc";
import type { UserModel } from "./profile.model";

/** Who uses the app, also right after its start. None for a guest, or when he can't be asked for. */
export async function signedInMember(): Promise<UserModel | null> {
  const profile = read(ProfileBloc);
  if (session.isLoggedIn && !valueIn(profile.state.user)) await profile.add(ProfileEvent.started());
  return valueIn(profile.state.user) ?? null;
}
