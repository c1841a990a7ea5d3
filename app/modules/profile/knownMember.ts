import { read } from "@/core/blocs";
import { failureOf } from "@/core/loaded";
import { ProfileBloc } from "./profile.bloc";
import type { UserModel } from "./profile.model";
import { signedInMember } from "./signedInMember";

/** The signed-in member, for what can't go on without him: it fails with the reason why nobody knows him. */
export async function knownMember(): Promise<UserModel> {
  const member = await signedInMember();
  if (member) return member;
  throw failureOf(read(ProfileBloc).state.user)?.reason ?? new Error("Nobody is signed in");
}
