import type { ReactNode } from "react";
import { useBloc } from "@/core/useBloc";
import { LoadedView } from "@/ui/loading/LoadedView";
import { ProfileBloc, ProfileEvent } from "./profile.bloc";
import type { UserModel } from "./profile.model";

/** Shows something from the signed-in member's profile, once the profile is loaded. Shows nothing to guests. */
export function OwnProfile({ children }: { children: (member: UserModel) => ReactNode }) {
  const [user, bloc] = useBloc(ProfileBloc, (state) => state.user);
  return (
    <LoadedView of={user} retry={() => bloc.add(ProfileEvent.started())}>
      {(member) => member && children(member)}
    </LoadedView>
  );
}
