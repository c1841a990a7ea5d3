import { read } from "@/core/blocs";
import { valueIn } from "@/core/loaded";
import { session } from "@/core/session";
import { ProfileBloc, ProfileEvent } from "./profile.bloc";
import type { UserModel } from "./profile.model";

/** Who uses the app, also right after its start. None for a guest, or when he can't be asked for. */
export async function signedInMember(): Promise<UserModel | null> {
  const profile = read(ProfileBloc);
  const isFailed = profile.state.user.status === "failed";
  if (session.isLoggedIn && isFailed) await profile.add(ProfileEvent.started());
  // everybody waits for the load that runs: a load of his own would end it, and who waits for it would hear of nobody
  const { user } = await profile.until(({ user }) => user.status !== "waiting");
  return valueIn(user) ?? null;
}
