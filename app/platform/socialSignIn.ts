import { isAndroid, isIos, isSandbox } from "./runtime";
import { simulatedDevice } from "./simulatedDevice";

export type LoginProvider = "google" | "apple";

/** The ids by which Google and Apple know the app. */
interface SocialClients {
  readonly googleWebClientId: string;
  readonly googleIosClientId: string;
  readonly appleServiceId: string;
  /** The address to which Apple's web page sends its response. Our web site passes it to the app. */
  readonly appleCallbackUrl: string;
}

const plugin = async () => (await import("@capgo/capacitor-social-login")).SocialLogin;

/**
 * Lets the user choose an account, and returns a token that our server can check with the provider: an access token
 * from Google, or an identity token from Apple. Throws or returns null if there is no token, for example because the
 * user has cancelled.
 */
export function requestSocialToken(provider: LoginProvider, clients: SocialClients): Promise<string | null> {
  if (isSandbox) return answerOfSandbox(provider);
  if (provider === "google") return requestGoogleToken(clients);
  return isAndroid ? requestAppleTokenInBrowser(clients) : requestAppleToken(clients);
}

async function requestGoogleToken({ googleWebClientId, googleIosClientId }: SocialClients): Promise<string | null> {
  const SocialLogin = await plugin();
  await SocialLogin.initialize({ google: { webClientId: googleWebClientId, iOSClientId: googleIosClientId } });
  // `forcePrompt` lets the user choose an account each time, not only the first time.
  const { result } = await SocialLogin.login({ provider: "google", options: { forcePrompt: true } });
  await forget("google");
  return result.responseType === "online" ? (result.accessToken?.token ?? null) : null;
}

async function requestAppleToken({ appleServiceId, appleCallbackUrl }: SocialClients): Promise<string | null> {
  const SocialLogin = await plugin();
  await SocialLogin.initialize({ apple: { clientId: appleServiceId, redirectUrl: isIos ? "" : appleCallbackUrl } });
  const { result } = await SocialLogin.login({ provider: "apple", options: { scopes: ["email", "name"] } });
  await forget("apple");
  return result.idToken;
}

/** Shows Apple's web page, for phones without Apple's own sign-in. */
async function requestAppleTokenInBrowser({ appleServiceId, appleCallbackUrl }: SocialClients): Promise<string | null> {
  const state = crypto.randomUUID();
  const question = new URLSearchParams({
    client_id: appleServiceId,
    redirect_uri: appleCallbackUrl,
    scope: "email name",
    response_type: "code id_token",
    response_mode: "form_post",
    state,
  });
  const SocialLogin = await plugin();
  const { redirectedUri } = await SocialLogin.openSecureWindow({
    authEndpoint: `https://appleid.apple.com/auth/authorize?${String(question).replaceAll("+", "%20")}`,
    redirectUri: appleCallbackUrl,
  });
  const answer = new URL(redirectedUri).searchParams;
  return answer.get("code") && answer.get("state") === state ? answer.get("id_token") : null;
}

/** Removes the tokens that the plugin would keep on the phone, because they are not needed again. */
async function forget(provider: LoginProvider) {
  const SocialLogin = await plugin();
  await SocialLogin.logout({ provider }).catch(() => {});
}

/** The sandbox accepts a provider's name and an e-mail address as a token. */
async function answerOfSandbox(provider: LoginProvider): Promise<string | null> {
  const answer = simulatedDevice.socialSignIn;
  if (answer === "fail") throw new Error("The provider failed");
  return answer === "cancel" ? null : `${provider}:${answer.email}`;
}
