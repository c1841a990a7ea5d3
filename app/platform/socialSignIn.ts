import { isAndroid, isIos, isSandbox } from "./runtime";
import { steering } from "./steering";

export type LoginProvider = "google" | "apple";

/** How Google and Apple know the app. */
export interface SocialClients {
  readonly googleWebClientId: string;
  readonly googleIosClientId: string;
  readonly appleServiceId: string;
  /** Where Apple's web page sends its answer. Our web site hands it to the app. */
  readonly appleCallbackUrl: string;
}

const plugin = async () => (await import("@capgo/capacitor-social-login")).SocialLogin;

/**
 * Asks the user for an account and gives what our server can check with the provider: an access token of Google, an
 * identity token of Apple. Fails when he turns back.
 */
export function requestSocialToken(provider: LoginProvider, clients: SocialClients): Promise<string | null> {
  if (isSandbox) return answerOfSandbox(provider);
  if (provider === "google") return requestGoogleToken(clients);
  return isAndroid ? requestAppleTokenInBrowser(clients) : requestAppleToken(clients);
}

async function requestGoogleToken({ googleWebClientId, googleIosClientId }: SocialClients): Promise<string | null> {
  const SocialLogin = await plugin();
  await SocialLogin.initialize({ google: { webClientId: googleWebClientId, iOSClientId: googleIosClientId } });
  // People choose an account each time, not only the first.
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

/** Phones without Apple's own sign-in show its web page. */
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

/** The plugin would keep the tokens on the phone, where nobody needs them again. */
async function forget(provider: LoginProvider) {
  const SocialLogin = await plugin();
  await SocialLogin.logout({ provider }).catch(() => {});
}

/** The sandbox takes a provider's name and an address for a token. */
async function answerOfSandbox(provider: LoginProvider): Promise<string | null> {
  const answer = steering.socialSignIn;
  if (answer === "fail") throw new Error("The provider failed");
  return answer === "cancel" ? null : `${provider}:${answer.email}`;
}
