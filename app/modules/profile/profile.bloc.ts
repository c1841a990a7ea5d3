import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, there, waiting } from "@/core/loaded";
import { recognise } from "@/core/member";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import type { UserModel } from "./profile.model";
import { getProfile } from "./profile.service";

export const ProfileEvent = events<{ started: void }>("ProfileEvent");

export const ProfileState = record("ProfileState", {
  /** Who is signed in; null for guests. */
  user: value<Loaded<UserModel | null>>(waiting),
});
export type ProfileState = RecordOf<typeof ProfileState>;

export class ProfileBloc extends Bloc<EventOf<typeof ProfileEvent>, ProfileState> {
  protected readonly handlers = this.define({
    started: latest((_, work) =>
      load(this, "user", session.isLoggedIn ? getMember(work.signal) : Promise.resolve(null), work),
    ),
  });

  constructor() {
    super(ProfileState({ user: session.isLoggedIn ? waiting : there(null) }));
    this.add(ProfileEvent.started());
  }
}

async function getMember(signal: AbortSignal): Promise<UserModel> {
  const user = await getProfile(signal);
  if (user.id && !signal.aborted) await recognise(user.id);
  return user;
}
