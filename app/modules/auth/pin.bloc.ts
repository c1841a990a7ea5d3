import { Bloc, droppable, type EventOf, events, type Work } from "@/core/bloc";
import { IdempotentSender } from "@/core/idempotentSender";
import { type Loaded, loadAnew } from "@/core/loaded";
import { logError } from "@/core/log";
import { goToNamedRoute, pushNamedRoute } from "@/core/navigator";
import type { Page } from "@/core/page";
import { type RecordOf, record, value } from "@/core/record";
import { changePinRequest, checkPinEncrypted, forgotPinRequest, resetPinRequest } from "@/modules/access/pin.service";
import { submit } from "@/ui/forms/submit";
import { showFailure } from "@/ui/popups/showFailure";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { showSnackBar } from "@/ui/popups/snackBar";

/** The answer of a step, and the page of the step, which closes when the new PIN is set. */
type Step<Answer> = Answer & { page: Page };

export const PinEvent = events<{
  setOldPin: Step<{ pin: string }>;
  forgotPin: Step<{ password: string }>;
  resendOtp: { page: Page };
  sendOtpCodeForgotPin: Step<{ code: string }>;
  resetPin: Step<{ pin: string }>;
  confirmationPin: Step<{ pin: string }>;
}>("PinEvent");

/** What the member has typed in the steps so far. */
interface Answers {
  readonly oldPin?: string;
  readonly password?: string;
  readonly otpCode?: string;
  readonly resetPin?: string;
}

export const PinState = record("PinState", {
  answers: value<Answers>({}),
  /** The request of the current step. */
  asking: value<Loaded<void> | null>(null),
  /** The request for another code. */
  resend: value<Loaded<void> | null>(null),
});
export type PinState = RecordOf<typeof PinState>;

/** True if the member has not typed the old PIN, usually because they have forgotten it. */
export const isForgotPin = ({ answers }: PinState) => answers.oldPin === undefined;

/**
 * The steps to a new PIN. They begin with the old PIN, or with the password and a code sent by e-mail. The server
 * checks that code only together with the new PIN.
 */
export class PinBloc extends Bloc<EventOf<typeof PinEvent>, PinState> {
  protected readonly handlers = this.define({
    setOldPin: step(async ({ pin, page }, work) => {
      if (!(await this.#succeeds(checkPinEncrypted(pin), work))) return;
      if (await this.#goOn(page, "reset-pin", { oldPin: pin }, work)) page.close();
    }),

    forgotPin: step(async ({ password, page }, work) => {
      if (!(await this.#succeeds(forgotPinRequest(password), work))) return;
      if (page.isOnTop) await showCodeSent();
      if (await this.#goOn(page, "otp-forgot-pin", { password }, work)) page.close(true);
    }),

    resendOtp: droppable(async ({ page }, work) => {
      const { password } = this.state.answers;
      if (!password) return startAgain("forgot-pin");
      try {
        await loadAnew(this, "resend", forgotPinRequest(password, { asSnackBar: true }), work);
        if (page.isOnTop) showCodeSent();
      } catch (error) {
        // a member who has already typed the first code no longer needs another code
        if (page.isOnTop) showFailure(error);
        throw error;
      }
    }),

    sendOtpCodeForgotPin: step(async ({ code, page }, work) => {
      // closes the page for the code in any case, so that "back" on the next page leads to the password
      page.close(await this.#goOn(page, "reset-pin", { otpCode: code }, work));
    }),

    resetPin: step(async ({ pin, page }, work) => {
      if (await this.#goOn(page, "confirmation-reset-pin", { resetPin: pin }, work)) page.close(true);
    }),

    confirmationPin: step(async ({ pin, page }, work) => {
      const request = this.#newPinRequest(pin);
      if (!request) return startAgain("old-pin");
      // shows no message if the session has ended by then
      const told = request.then((message) => {
        if (!work.signal.aborted) showSnackBar(message, { kind: "success" });
      });
      if (await this.#succeeds(told, work)) page.close(true);
    }),
  });

  readonly #sender = new IdempotentSender<string>();

  constructor() {
    super(PinState());
  }

  /** Returns undefined if the answers of the earlier steps are missing. */
  #newPinRequest(confirmation: string): Promise<string> | undefined {
    const { oldPin, otpCode, resetPin } = this.state.answers;
    if (!resetPin) return;
    if (oldPin) return changePinRequest(this.#sender, oldPin, resetPin, confirmation);
    if (otpCode) return resetPinRequest(this.#sender, otpCode, resetPin, confirmation);
  }

  async #succeeds(request: Promise<void>, work: Work<PinState>): Promise<boolean> {
    try {
      await submit(this, "asking", request, work);
      return true;
    } catch (error) {
      logError("PinBloc", error);
      if (!work.signal.aborted) showFailure(error);
      return false;
    }
  }

  /**
   * Opens the next step, unless the user has left the current page or something covers it. Keeps the answer only while
   * the next step is open. Returns true if the new PIN was set.
   */
  async #goOn(page: Page, next: NextStep, answer: Answers, { emit }: Work<PinState>): Promise<boolean> {
    if (!page.isOnTop) return false;
    const { answers } = this.state;
    emit(this.state.copyWith({ answers: { ...answers, ...answer } }));
    const isSet = await pushNamedRoute<true>(next);
    emit(this.state.copyWith({ answers }));
    return isSet === true;
  }
}

/**
 * A step that opens the next page runs until that page is closed. Meanwhile, further taps on its own page are ignored,
 * but the member can begin the same steps again on new pages, for example after a tap on a push message.
 */
const step = <E extends Step<object>>(take: (event: E, work: Work<PinState>) => Promise<void>) =>
  droppable(take, { by: ({ page }) => page.id });

type NextStep = "otp-forgot-pin" | "reset-pin" | "confirmation-reset-pin";

/** Begins the steps again. After a reload or an expired session, the answers of the earlier steps are lost. */
function startAgain(from: "old-pin" | "forgot-pin") {
  showSnackBar("Demi keamanan, ulangi dari awal ya.", { kind: "error" });
  goToNamedRoute(from);
}

function showCodeSent() {
  return showMessageSheet({
    title: "Berhasil",
    message: "Silahkan check email anda untuk melihat Kode Verifikasi untuk proses reset PIN",
  });
}
