import { apiPost, resolveOutcome } from "@/core/api";
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, loadAnew } from "@/core/loaded";
import { returnToPage, whenVisible } from "@/core/navigator";
import type { Page } from "@/core/page";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { getProfile } from "@/modules/profile/profile.service";
import { submit } from "@/ui/forms/submit";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";

/** How the marketplace reaches a member. The profile's fields have the same names. */
export type Contact = "phone" | "email";

export const ContactChangeEvent = events<{
  /** Requests a code for the current phone number or e-mail address, or for the new value if `isNew`. */
  sendCode: { address: string };
  resendCode: void;
  /**
   * Checks the code, and then closes the page that asked for it. After the code for the new value, returns to the
   * account settings.
   */
  verify: { code: string; page: Page };
}>("ContactChangeEvent");

export const ContactChangeState = record("ContactChangeState", {
  /** True while the member can enter a new value: the current value is verified, or there is none. */
  isNew: value(false),
  address: value(""),
  sending: value<Loaded<void> | null>(null),
  resending: value<Loaded<void> | null>(null),
  verifying: value<Loaded<void> | null>(null),
});
export type ContactChangeState = RecordOf<typeof ContactChangeState>;

/**
 * Changes the member's phone number or e-mail address. A code verifies the old value, if there is one, and another code
 * the new value.
 */
export class ContactChangeBloc extends Bloc<EventOf<typeof ContactChangeEvent>, ContactChangeState> {
  /** Outlives an expired session, as its pages do. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    sendCode: droppable(async ({ address }, work) => {
      work.emit(this.state.copyWith({ address, verifying: null }));
      await loadAnew(this, "sending", this.#sendCode(), work);
    }),
    resendCode: droppable((_, work) => loadAnew(this, "resending", this.#sendCode(), work)),

    verify: droppable(async ({ code, page }, work) => {
      const { isNew, address } = this.state;
      // read before the request, because another member may have signed in when it ends
      const profile = read(ProfileBloc);
      const sessionIsOver = sessionSignal();
      try {
        await submit(this, "verifying", this.#verify(code), work);
      } catch (error) {
        // this bloc outlives the page for the code, which would have shown the failure
        if (!page.isOpen && !work.signal.aborted && !sessionIsOver.aborted) showFailure(error);
        throw error;
      }
      if (this.contact === "email" && !sessionIsOver.aborted) {
        showSnackBar("Email berhasil terverifikasi.", { kind: "success" });
      }
      work.emit(this.state.copyWith({ isNew: !isNew }));
      if (isNew) profile.add(ProfileEvent.changed({ changes: { [this.contact]: address } }));
      if (!isNew) page.close();
      else whenVisible(page, () => returnToPage("account-setting"));
    }),
  });

  /** If there is no current value, there is nothing to verify: the member can enter a new value at once. */
  constructor(
    readonly contact: Contact,
    present: string | null,
  ) {
    super(ContactChangeState({ isNew: !present }));
  }

  get #field() {
    return { [this.state.isNew ? `new_${this.contact}` : this.contact]: this.state.address };
  }

  async #sendCode() {
    const options = { fields: this.#field, isRepeatable: true };
    (await apiPost(`/profile/${this.contact}/change`, options)).confirmUnlessRefused();
  }

  /** Without a response about the new value, or after a refusal, checks whether the profile already contains it. */
  async #verify(code: string) {
    const { isNew, address } = this.state;
    const fields = { ...this.#field, verification_code: code };
    const path = `/profile/${this.contact}/verification`;
    const request = apiPost(path, { fields }).then((response) => response.confirmUnlessRefused());
    const isChanged = async () => ((await getProfile())[this.contact] === address ? "" : undefined);
    await (isNew ? resolveOutcome(request, isChanged, { isDoneOnce: true }) : request);
  }
}
