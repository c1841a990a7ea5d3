import { logError } from "@/core/log";
import { settings } from "@/core/settings";
import { type LoginProvider, requestSocialToken } from "@/platform/socialSignIn";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";
import { enterApp } from "./enterApp";

interface Way {
  /** Begins the session with the provider's token: `socialLogin` or `socialRegister`. */
  exchange: (provider: LoginProvider, token: string, signal: AbortSignal) => Promise<unknown>;
  /** The message if the provider has given no token. */
  failure: string;
}

/**
 * Signs in or registers with an account of Google or Apple. The user can give up, because Android may never answer, for
 * example if the user leaves the app while choosing an account, and returns through the app's icon.
 */
export async function enterWithProvider(provider: LoginProvider, { exchange, failure }: Way) {
  hideKeyboard();
  await whileWaiting(async (left) => {
    const token = await requestSocialToken(provider, settings.socialClients).catch((error) => {
      logError(`requestSocialToken ${provider}`, error);
      return null;
    });
    if (left.aborted) return;
    if (!token) return showSnackBar(failure, { kind: "error" });
    await exchange(provider, token, left);
    await enterApp();
  }).catch((error) => {
    logError(`enterWithProvider ${provider}`, error);
    showFailure(error);
  });
}
