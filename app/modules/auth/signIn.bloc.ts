import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, submit } from "@/core/loaded";
import { logError } from "@/core/log";
import { goToNamedRoute, pushNamedRoute } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import { clearCache } from "@/platform/cache";
import { isValidEmail } from "@/ui/format/texts";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import { awaitsVerification, login, signOut, socialLogin } from "./accounts.service";
import { accountPages, enterApp } from "./enterApp";
import { enterWithProvider } from "./enterWithProvider";
import { SignUpBloc, SignUpEvent } from "./signUp.bloc";

export const SignInEvent = events<{
  started: void;
  emailChange: { email: string };
  passwordChange: { password: string };
  signIn: void;
  signInByGoogle: void;
  signInByApple: void;
  clearCache: void;
  signOut: void;
}>("SignInEvent");

export const SignInState = record("SignInState", {
  email: value(""),
  emailIsError: value(false),
  /** The last one that could be right. */
  password: value(""),
  /** Why the typed one can't be; empty when it may. */
  passwordErrorMessage: value(""),
  /** The session that somebody begins with his e-mail address, or ends. */
  session: value<Loaded<void> | null>(null),
});
export type SignInState = RecordOf<typeof SignInState>;

/** However people sign in, they do it once at a time. */
const signingIn = { group: "signIn" };

/** Begins and ends the session. */
export class SignInBloc extends Bloc<EventOf<typeof SignInEvent>, SignInState> {
  static override readonly lifetime = "sign-in";

  protected readonly handlers = this.define({
    started: (_, { emit }) => emit(SignInState()),
    emailChange: ({ email }, { emit }) => emit(this.state.copyWith({ email, emailIsError: !isValidEmail(email) })),
    passwordChange: ({ password }, { emit }) => {
      const passwordErrorMessage = passwordErrorOf(password);
      emit(this.state.copyWith(passwordErrorMessage ? { passwordErrorMessage } : { password, passwordErrorMessage }));
    },
    signIn: droppable(async (_, work) => {
      const { email, emailIsError, password, passwordErrorMessage } = this.state;
      if (emailIsError || passwordErrorMessage) return;
      try {
        await submit(this, "session", enter(email, password), work);
        work.emit(SignInState());
      } catch (error) {
        if (awaitsVerification(error) && accountPages().length) {
          read(SignUpBloc).add(SignUpEvent.awaitVerification({ email, password }));
          pushNamedRoute("otp", { email });
        } else showFailure(error);
        throw error;
      }
    }, signingIn),
    signInByGoogle: droppable(
      () => enterWithProvider("google", { exchange: socialLogin, failure: "Login gagal." }),
      signingIn,
    ),
    signInByApple: droppable(
      () => enterWithProvider("apple", { exchange: socialLogin, failure: "Gagal melakukan login." }),
      signingIn,
    ),
    clearCache: droppable(async () => {
      try {
        await clearCache();
        showSnackBar("Berhasil menghapus cache", { kind: "success" });
      } catch (error) {
        logError("clearCache", error);
        showFailure(error);
      }
      if (!session.isLoggedIn) goToNamedRoute("auth");
    }),
    signOut: droppable(async (_, work) => {
      await submit(this, "session", signOut(), work);
      goToNamedRoute("auth");
    }),
  });

  constructor() {
    super(SignInState());
  }
}

async function enter(email: string, password: string) {
  await login(email, password);
  await enterApp();
}

function passwordErrorOf(password: string): string {
  if (!password) return "Password tidak boleh kosong.";
  return password.length < 8 ? "Password harus memiliki minimal 8 karakter" : "";
}
