import { logError } from "@/core/log";
import { untilLeft } from "@/core/navigator";
import { settings } from "@/core/settings";
import { type LoginProvider, requestSocialToken } from "@/platform/socialSignIn";
import { hideKeyboard } from "@/ui/keyboard";
import { showLoadingOverlay } from "@/ui/LoadingOverlay";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import { enterApp } from "./enterApp";

interface Way {
  /** Begins the session with what the provider said: `socialLogin` or `socialRegister`. */
  exchange: (provider: LoginProvider, token: string, signal: AbortSignal) => Promise<unknown>;
  /** What to say when the provider gave nothing. */
  failure: string;
}

/** Leads into the app with an account of Google or Apple, as a member or as somebody new. */
export async function enterWithProvider(provider: LoginProvider, { exchange, failure }: Way) {
  hideKeyboard();
  const left = untilLeft();
  const hideOverlay = showLoadingOverlay();
  try {
    const token = await requestSocialToken(provider, settings.socialClients).catch((error) => {
      logError(`requestSocialToken ${provider}`, error);
      return null;
    });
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
