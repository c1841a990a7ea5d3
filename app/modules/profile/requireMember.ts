import { read } from "@/core/blocs";
import { failureOf } from "@/core/loaded";
import { ProfileBloc } from "./profile.bloc";
import type { UserModel } from "./profile.model";
import { signedInMember } from "./signedInMember";

/** Returns the signed-in member. Throws for a guest. If the profile can't be loaded, throws the reason. */
export async function requireMember(): Promise<UserModel> {
  const member = await signedInMember();
  if (member) return member;
  throw failureOf(read(ProfileBloc).state.user)?.reason ?? new Error("Nobody is signed in");
}
