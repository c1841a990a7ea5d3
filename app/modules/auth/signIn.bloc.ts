import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import type { Loaded } from "@/core/loaded";
import { logError } from "@/core/log";
import { goToNamedRoute, leaveSignal, pushNamedRoute } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import { clearCache } from "@/platform/cache";
import { awaitsVerification, login, signOut, socialLogin } from "@/services/accounts.service";
import { submit } from "@/ui/forms/submit";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";
import { enterApp } from "./enterApp";
import { enterWithProvider } from "./enterWithProvider";
import { SignUpBloc, SignUpEvent } from "./signUp.bloc";

export const SignInEvent = events<{
  signIn: { email: string; password: string };
  signInByGoogle: void;
  signInByApple: void;
  clearCache: void;
  signOut: void;
}>("SignInEvent");

export const SignInState = record("SignInState", {
  /** The state of signing in by e-mail address, or of signing out. */
  session: value<Loaded<void> | null>(null),
});
export type SignInState = RecordOf<typeof SignInState>;

/** All ways to sign in share this group: a second attempt is ignored while the first is running. */
const signingIn = { group: "signIn" };

/** Signs the user in and out. */
export class SignInBloc extends Bloc<EventOf<typeof SignInEvent>, SignInState> {
  static override readonly lifetime = "sign-in";

  protected readonly handlers = this.define({
    signIn: droppable(async ({ email, password }, work) => {
      const left = leaveSignal();
      try {
        await submit(this, "session", enter(email, password, left), work);
      } catch (error) {
        if (left.aborted) return;
        if (awaitsVerification(error)) {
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

async function enter(email: string, password: string, signal: AbortSignal) {
  await login(email, password, signal);
  await enterApp();
}
