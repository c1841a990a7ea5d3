import { ApiError, messageOf } from "@/core/api";
import { Bloc, droppable, type EventOf, events, type Lifetime } from "@/core/bloc";
import { logError } from "@/core/log";
import { type RecordOf, record, value } from "@/core/record";
import type { LoginProvider } from "@/platform/socialSignIn";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import { socialRegister } from "./accounts.service";
import { enterApp } from "./enterApp";
import { enterWithProvider } from "./enterWithProvider";
import { registerAccount, resendVerificationEmail, submitVerificationEmail } from "./signUp.service";

export const SignUpEvent = events<{
  started: void;
  /** The first two steps hand over what they have asked for. */
  navigateToInputPassword:
    | { fullName: string; referralCode: string }
    | { email: string; phoneNumber: string; dob: Date };
  navigateToInputPin: { password: string };
  navigateToConfirmPin: { pin: string };
  signUp: void;
  verifyEmail: { email: string; code: string };
  resendVerificationCode: { email: string };
  signUpByGoogle: void;
  signUpByApple: void;
}>("SignUpEvent");

export const SignUpState = record("SignUpState", {
  fullName: value(""),
  /** Empty when there is none, or when it was rejected. */
  referralCode: value(""),
  email: value(""),
  /** As typed after "+62". */
  phoneNumber: value(""),
  dob: value<Date | null>(null),
  password: value(""),
  pin: value(""),
  /** A registration or a verification is on its way. */
  isLoading: value(false),
  /** The server has taken the registration. */
  isSuccess: value(false),
  isLoadingResend: value(false),
  /** Why the last code was refused. */
  otpErrorMsg: value(""),
});
export type SignUpState = RecordOf<typeof SignUpState>;

/** A registration on its way through the steps. */
export class SignUpBloc extends Bloc<EventOf<typeof SignUpEvent>, SignUpState> {
  static override readonly lifetime: Lifetime = "sign-in";

  protected readonly handlers = this.define({
    started: (_, { emit }) => emit(SignUpState()),
    navigateToInputPassword: ({ type: _, ...answers }, { emit }) => emit(this.state.copyWith(answers)),
    navigateToInputPin: ({ password }, { emit }) => emit(this.state.copyWith({ password })),
    navigateToConfirmPin: ({ pin }, { emit }) => emit(this.state.copyWith({ pin })),

    signUp: droppable(async (_, { emit }) => {
      emit(this.state.copyWith({ isLoading: true, isSuccess: false }));
      try {
        await registerAccount(this.state);
        // Password and PIN have done their work.
        emit(SignUpState({ email: this.state.email, isSuccess: true }));
      } catch (error) {
        logError("registerAccount", error);
        showFailure(error);
      } finally {
        emit(this.state.copyWith({ isLoading: false }));
      }
    }),

    verifyEmail: droppable(async ({ email, code }, { emit }) => {
      emit(this.state.copyWith({ isLoading: true, otpErrorMsg: "" }));
      try {
        await submitVerificationEmail(email, code);
      } catch (error) {
        logError("submitVerificationEmail", error);
        return emit(this.state.copyWith({ isLoading: false, otpErrorMsg: verificationFailure(error) }));
      }
      await enterApp();
      emit(SignUpState());
    }),

    resendVerificationCode: droppable(async ({ email }, { emit }) => {
      emit(this.state.copyWith({ isLoadingResend: true }));
      try {
        await resendVerificationEmail(email);
      } catch (error) {
        logError("resendVerificationEmail", error);
        showFailure(error);
      } finally {
        emit(this.state.copyWith({ isLoadingResend: false }));
      }
    }),

    signUpByGoogle: droppable(() => signUpWith("google"), { group: "provider" }),
    signUpByApple: droppable(() => signUpWith("apple"), { group: "provider" }),
  });

  constructor() {
    super(SignUpState());
  }
}

function verificationFailure(error: unknown): string {
  if (error instanceof ApiError) return error.serverMessage ?? "Gagal melakukan verifikasi email.";
  return messageOf(error);
}

/** An account of Google or Apple needs none of the steps. Whoever was sent to sign in comes back to his page. */
function signUpWith(provider: LoginProvider) {
  return enterWithProvider(provider, {
    exchange: async (...proof) => showSnackBar(await socialRegister(...proof), { kind: "success" }),
    failure: "Gagal melakukan login.",
    returnsTo: () => true,
  });
}
