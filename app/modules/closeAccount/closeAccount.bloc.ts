import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, load, valueIn, waiting } from "@/core/loaded";
import { goToNamedRoute } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import { askForPin } from "@/modules/access/askForPin";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import type { GivenReason, ReasonDeletionModel } from "@/modules/reason/reason.model";
import { forgetAccount } from "@/services/accounts.service";
import { submit } from "@/ui/forms/submit";
import { showSnackBar } from "@/ui/popups/snackBar";
import { confirmCloseAccount } from "./CloseAccountConfirmSheet";
import { deleteAccountPermanently, descriptionOf, getDeletionReasons } from "./closeAccount.service";

export const CloseAccountEvent = events<{ getReason: void; closeAccount: GivenReason }>("CloseAccountEvent");

export const CloseAccountState = record("CloseAccountState", {
  reasons: value<Loaded<readonly ReasonDeletionModel[]>>(waiting),
  /** Waiting from the tap on the button, before the member confirms. The value is false if the member turns back. */
  closing: value<Loaded<boolean> | null>(null),
});
export type CloseAccountState = RecordOf<typeof CloseAccountState>;

/** Closes the member's account for good. The member can turn back until the request is sent. */
export class CloseAccountBloc extends Bloc<EventOf<typeof CloseAccountEvent>, CloseAccountState> {
  /**
   * The session ends during `forgetAccount`. The bloc outlives the session, so that its page stays busy until the
   * sign-in page opens.
   */
  static override readonly lifetime = "app";

  protected readonly handlers = this.define({
    getReason: latest((_, work) => load(this, "reasons", getDeletionReasons(work.signal), work)),
    closeAccount: droppable((given, work) => submit(this, "closing", this.#close(given, work), work)),
  });

  constructor() {
    super(CloseAccountState());
    this.add(CloseAccountEvent.getReason());
  }

  async #close(given: GivenReason, { signal }: Work<CloseAccountState>): Promise<boolean> {
    const user = valueIn(read(ProfileBloc).state.user) ?? null;
    if (!(await confirmCloseAccount({ user, reason: descriptionOf(given) }))) return false;
    if (!(await askForPin({ usedFor: "profile" })) || signal.aborted) return false;
    await deleteAccountPermanently(given);
    // if the session has already ended, the app has told the member that the account is closed
    if (!session.isLoggedIn) return true;
    await forgetAccount();
    goToNamedRoute("auth");
    showSnackBar("Akun kamu sudah ditutup.", { kind: "success" });
    return true;
  }
}
