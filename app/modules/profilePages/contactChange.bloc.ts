import { apiPost } from "@/core/api";
import { Bloc, droppable, type EventOf, events, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { IdempotentSender } from "@/core/idempotentSender";
import { type Loaded, submit } from "@/core/loaded";
import { returnToPage, whenVisible } from "@/core/navigator";
import type { Page } from "@/core/page";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { getProfile } from "@/modules/profile/profile.service";
import { showSnackBar } from "@/ui/popups/snackBar";

/** How the marketplace reaches a member. The profile's fields have the same names. */
export type Contact = "phone" | "email";

export const ContactChangeEvent = events<{
  /** Requests a code for the current phone number or e-mail address, or for the new value if `isNew`. */
  sendCode: { address: string };
  resendCode: { page: Page };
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
      await submit(this, "sending", this.#sendCode(), work);
    }),
    resendCode: droppable(async ({ page }, work) => {
      const goOn = this.#nextStep(page, work);
      // a code that was checked without a response may have worked: then no other code is needed
      const isVerified = this.#change.findEarlier().then((found) => found !== undefined);
      const sending = isVerified.then((verified) => (verified ? undefined : this.#sendCode()));
      await submit(this, "resending", sending, work);
      if (await isVerified) goOn();
    }),

    verify: droppable(async ({ code, page }, work) => {
      const goOn = this.#nextStep(page, work);
      await submit(this, "verifying", this.#verify(code), work);
      goOn();
    }),
  });

  readonly #change = new IdempotentSender<string>();

  /** If there is no current value, there is nothing to verify: the member can enter a new value at once. */
  constructor(
    readonly contact: Contact,
    present: string | null,
  ) {
    super(ContactChangeState({ isNew: !present }));
  }

  /**
   * Returns the function to call after a right code. Call `#nextStep` itself before the request, because another member
   * may have signed in when the request ends.
   */
  #nextStep(page: Page, { emit }: Work<ContactChangeState>) {
    const { isNew, address } = this.state;
    const profile = read(ProfileBloc);
    const sessionIsOver = sessionSignal();
    return () => {
      if (this.contact === "email" && !sessionIsOver.aborted) {
        showSnackBar("Email berhasil terverifikasi.", { kind: "success" });
      }
      emit(this.state.copyWith({ isNew: !isNew }));
      if (isNew) profile.add(ProfileEvent.changed({ changes: { [this.contact]: address } }));
      if (!isNew) page.close();
      else whenVisible(page, () => returnToPage("account-setting"));
    };
  }

  get #field() {
    return { [this.state.isNew ? `new_${this.contact}` : this.contact]: this.state.address };
  }

  async #sendCode() {
    const options = { fields: this.#field, isRepeatable: true };
    (await apiPost(`/profile/${this.contact}/change`, options)).confirmUnlessRefused();
  }

  /**
   * If there is no response about the new value, checks whether the profile contains it. The next try begins with the
   * same check, because the server refuses every code for a value that the member already has.
   */
  async #verify(code: string) {
    const { isNew, address } = this.state;
    const fields = { ...this.#field, verification_code: code };
    const path = `/profile/${this.contact}/verification`;
    const request = async () => (await apiPost(path, { fields })).confirmUnlessRefused();
    const look = async () => ((await getProfile())[this.contact] === address ? "" : undefined);
    await (isNew ? this.#change.send(request, look, address) : request());
  }
}
