import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { leaveSignal } from "@/core/navigator";
import { settings } from "@/core/settings";
import { type LoginProvider, requestSocialToken } from "@/platform/socialSignIn";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { showLoadingOverlay } from "@/ui/popups/LoadingOverlay";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";
import { enterApp } from "./enterApp";

interface Way {
  /** Begins the session with the provider's token: `socialLogin` or `socialRegister`. */
  exchange: (provider: LoginProvider, token: string, signal: AbortSignal) => Promise<unknown>;
  /** The message if the provider has given no token. */
  failure: string;
}

const maxWait = 600_000;

/**
 * Signs in or registers with an account of Google or Apple. The user can give up, because Android may never answer, for
 * example if the user leaves the app while choosing an account, and returns through the app's icon.
 */
export async function enterWithProvider(provider: LoginProvider, { exchange, failure }: Way) {
  hideKeyboard();
  const hideOverlay = showLoadingOverlay("Loading", { canGiveUp: true });
  const left = leaveSignal();
  try {
    const request = requestSocialToken(provider, settings.socialClients).catch((error) => {
      logError(`requestSocialToken ${provider}`, error);
      return null;
    });
    const token = await Promise.race([request, delay(maxWait, left)]);
    if (left.aborted) return;
    if (!token) return showSnackBar(failure, { kind: "error" });
    await exchange(provider, token, left);
    await enterApp();
  } catch (error) {
    logError(`enterWithProvider ${provider}`, error);
    if (!left.aborted) showFailure(error);
  } finally {
    hideOverlay();
  }
}
