import { Fragment, type ReactNode, useState } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import type { UserModel } from "@/modules/profile/profile.model";
import { LoadedView } from "@/ui/loading/LoadedView";

/**
 * Loads the member for a form with personal data. The form survives an expired session, but only for the same member.
 */
export function OwnAccount({ children }: { children: (member: UserModel) => ReactNode }) {
  const [user, bloc] = useBloc(ProfileBloc, (state) => state.user);
  const latest = valueIn(user);
  const [known, setKnown] = useState(latest);
  if (latest && latest !== known) setKnown(latest);
  if (known) return <Fragment key={known.id}>{children(known)}</Fragment>;
  return (
    <LoadedView of={user} retry={() => bloc.add(ProfileEvent.started())}>
      {() => null}
    </LoadedView>
  );
}
