import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, load, there, valueIn, waiting, withValue } from "@/core/loaded";
import { logError } from "@/core/log";
import { setCurrentMember } from "@/core/member";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import type { ProductList } from "@/services/productAlerts";
import type { UserModel } from "./profile.model";
import { getProfile } from "./profile.service";

export const ProfileEvent = events<{
  started: void;
  /** Shows the changes at once, even if the profile can't be loaded again. */
  changed: { changes: Parameters<UserModel["copyWith"]>[0] };
}>("ProfileEvent");

export const ProfileState = record("ProfileState", {
  /** The signed-in member; null for guests. */
  user: value<Loaded<UserModel | null>>(waiting),
});
export type ProfileState = RecordOf<typeof ProfileState>;

export class ProfileBloc extends Bloc<EventOf<typeof ProfileEvent>, ProfileState> {
  protected readonly handlers = this.define({
    started: latest((_, work) =>
      load(this, "user", session.isLoggedIn ? getMember(work.signal) : Promise.resolve(null), work),
    ),
    changed: ({ changes }, { emit }) => {
      const user = withValue(this.state.user, (member) => member?.copyWith(changes) ?? null);
      emit(this.state.copyWith({ user }));
      this.add(ProfileEvent.started());
    },
  });

  constructor() {
    super(ProfileState({ user: session.isLoggedIn ? waiting : there(null) }));
    this.listen((last, next) => followWishes(valueIn(last.user), valueIn(next.user)));
    this.add(ProfileEvent.started());
  }
}

/** Loads the member's profile again. It contains the balance, the store and the account's status, too. */
export const renewProfile = () => read(ProfileBloc).add(ProfileEvent.started());

async function getMember(signal: AbortSignal): Promise<UserModel> {
  const user = await getProfile(signal);
  if (user.id && !signal.aborted) await setCurrentMember(user.id);
  return user;
}

/** Subscribes the phone to push messages about new products, as the member has chosen in the settings. */
function followWishes(last: UserModel | null | undefined, next: UserModel | null | undefined) {
  const wish = (list: ProductList, flag: "isPostNotification" | "isPostNotificationSnatch") => {
    if (!next || (last && last[flag] === next[flag])) return;
    import("@/services/productAlerts")
      .then(({ followProducts }) => followProducts(list, next[flag] === 1))
      .catch((error) => logError("followProducts", error));
  };
  wish("normal", "isPostNotification");
  wish("snatch", "isPostNotificationSnatch");
}
