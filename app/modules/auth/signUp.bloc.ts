import { ApiError, isRefusal, messageOf } from "@/core/api";
import { Bloc, droppable, type EventOf, events, type Lifetime } from "@/core/bloc";
import { failureOf, type Loaded, loadAnew, valueIn } from "@/core/loaded";
import { leaveSignal, pushNamedRoute, returnToPage } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { noteAccountMadeHere } from "@/modules/profile/accountsMadeHere";
import type { LoginProvider } from "@/platform/socialSignIn";
import { socialRegister } from "@/services/accounts.service";
import { submit } from "@/ui/forms/submit";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";
import { accountPages, enterApp } from "./enterApp";
import { enterWithProvider } from "./enterWithProvider";
import { registerAccount, resendVerificationEmail, submitVerificationEmail } from "./signUp.service";

export const SignUpEvent = events<{
  started: void;
  /** Each of the first two steps hands over what was typed there. */
  navigateToInputPassword:
    | { fullName: string; referralCode: string }
    | { email: string; phoneNumber: string; dob: Date };
  navigateToInputPin: { password: string };
  navigateToConfirmPin: { pin: string };
  /** The user registered earlier, but the e-mail address is not verified yet. */
  awaitVerification: { email: string; password: string };
  signUp: void;
  verifyEmail: { email: string; code: string };
  resendVerificationCode: { email: string };
  signUpByGoogle: void;
  signUpByApple: void;
}>("SignUpEvent");

export const SignUpState = record("SignUpState", {
  fullName: value(""),
  /** Empty if the user registers without a code. */
  referralCode: value(""),
  email: value(""),
  /** The digits typed after "+62". */
  phoneNumber: value(""),
  dob: value<Date | null>(null),
  /** Also needed after the registration: it signs the user in if the check of the mailed code gets no response. */
  password: value(""),
  pin: value(""),
  /** Its value is true if the user is already signed in, and needs no code. */
  registering: value<Loaded<boolean> | null>(null),
  verifying: value<Loaded<void> | null>(null),
  resending: value<Loaded<void> | null>(null),
});
export type SignUpState = RecordOf<typeof SignUpState>;

/** A registration, from the first step to the verified e-mail address. */
export class SignUpBloc extends Bloc<EventOf<typeof SignUpEvent>, SignUpState> {
  static override readonly lifetime: Lifetime = "sign-in";

  protected readonly handlers = this.define({
    started: (_, { emit }) => emit(SignUpState()),
    navigateToInputPassword: ({ type: _, ...answers }, { emit }) => emit(this.state.copyWith(answers)),
    navigateToInputPin: ({ password }, { emit }) => emit(this.state.copyWith({ password })),
    navigateToConfirmPin: ({ pin }, { emit }) => emit(this.state.copyWith({ pin })),
    awaitVerification: ({ email, password }, { emit }) => emit(SignUpState({ email, password })),

    signUp: droppable(async (_, work) => {
      const form = this.state;
      try {
        await submit(this, "registering", registerAccount(form), work);
      } catch (error) {
        if (refusedAnswer(this.state)) returnToPage("input-data");
        else showFailure(error);
        throw error;
      }
      const isMember = valueIn(this.state.registering);
      // not from the current state, which is empty if the user has left the pages of the registration meanwhile
      const { email, password } = form;
      work.emit(SignUpState({ email, password }));
      if (!accountPages().length) return;
      if (isMember) await enterAsNewcomer();
      else pushNamedRoute("otp", { email });
      // only now: otherwise, closing the account pages could close the greeting, too
      showSnackBar("Buat Kode PIN Berhasil, selamat bergabung!", { kind: "success" });
    }),

    verifyEmail: droppable(async ({ email, code }, work) => {
      const password = email === this.state.email ? this.state.password : "";
      const entrance = submitVerificationEmail(code, { email, password }, leaveSignal()).then(enterAsNewcomer);
      await submit(this, "verifying", entrance, work);
      work.emit(SignUpState());
    }),

    resendVerificationCode: droppable(({ email }, work) =>
      loadAnew(this, "resending", resendVerificationEmail(email), work),
    ),

    signUpByGoogle: droppable(() => signUpWith("google"), { group: "provider" }),
    signUpByApple: droppable(() => signUpWith("apple"), { group: "provider" }),
  });

  constructor() {
    super(SignUpState());
  }
}

function enterAsNewcomer() {
  noteAccountMadeHere();
  return enterApp();
}

/** Returns why the last code could not be verified; empty if there was no failure. */
export function otpErrorMsg({ verifying }: SignUpState): string {
  const failure = failureOf(verifying);
  if (!failure) return "";
  if (failure.reason instanceof ApiError) return failure.reason.serverMessage ?? "Gagal melakukan verifikasi email.";
  return messageOf(failure.reason);
}

/**
 * True if a failed registration can be sent again from the page of the account data, because the later steps are done.
 * False if the server refused something other than the e-mail address or the phone number: then the user goes through
 * the later steps again.
 */
export function isAnswered(state: SignUpState): boolean {
  const failure = failureOf(state.registering);
  return failure !== null && (!isRefusal(failure.reason) || refusedAnswer(state) !== null);
}

/**
 * Returns which field the server has refused, the e-mail address or the phone number, and why; null if neither. The
 * server names the field only in its message.
 */
export function refusedAnswer({ registering }: SignUpState) {
  const reason = failureOf(registering)?.reason;
  if (!(reason instanceof ApiError)) return null;
  const { message } = reason;
  if (/e-?mail/i.test(message)) return { field: "email", message } as const;
  return /handphone|telepon/i.test(message) ? ({ field: "phoneNumber", message } as const) : null;
}

/** Registers with an account of Google or Apple, which needs none of the steps. */
async function signUpWith(provider: LoginProvider) {
  let greeting = "";
  await enterWithProvider(provider, {
    async exchange(...proof) {
      greeting = await socialRegister(...proof);
      noteAccountMadeHere();
    },
    failure: "Gagal melakukan login.",
  });
  // only now, as in `signUp`. The greeting is empty if the user has not joined
  showSnackBar(greeting, { kind: "success" });
}
