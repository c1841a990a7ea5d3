import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import type { UserModel } from "./profile.model";
import { getProfile } from "./profile.service";

export const ProfileEvent = events<{ started: void }>("ProfileEvent");

export const ProfileState = record("ProfileState", {
  isLoading: value(false),
  /** Who is signed in; none for guests and before the first answer. */
  user: value<UserModel | null>(null),
});
export type ProfileState = RecordOf<typeof ProfileState>;

export class ProfileBloc extends Bloc<EventOf<typeof ProfileEvent>, ProfileState> {
  protected readonly handlers = this.define({
    started: latest(async (_, { emit, signal }) => {
      if (!session.isLoggedIn) return emit(ProfileState());
      emit(this.state.copyWith({ isLoading: true }));
      try {
        const user = await getProfile(signal);
        emit(this.state.copyWith({ user }));
      } finally {
        emit(this.state.copyWith({ isLoading: false }));
      }
    }),
  });

  constructor() {
    super(ProfileState({ isLoading: session.isLoggedIn }));
    this.add(ProfileEvent.started());
  }
}
