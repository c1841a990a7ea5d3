import { ApiError, apiPost, UnknownOutcomeError } from "@/core/api";
import { delay } from "@/core/clock";
import { authorizedHeaders } from "@/core/headers";
import { logError } from "@/core/log";
import { session } from "@/core/session";
import { settings } from "@/core/settings";
import { NetworkError } from "@/platform/http";
import { readInstallationId } from "@/platform/installation";
import { deleteMessagingToken, readPushToken, unsubscribeFromTopic } from "@/platform/push";
import type { LoginProvider } from "@/platform/socialSignIn";

export const login = (email: string, password: string) => beginSession("/login", { email, password });
/** Signs in with what Google or Apple said about the user. */
export const socialLogin = (provider: LoginProvider, token: string) =>
  beginSession("/social_login", { provider, token });
/** The same for somebody new. Promises the server's greeting. */
export const socialRegister = (provider: LoginProvider, token: string) =>
  beginSession("/social_register", { provider, token });

/**
 * Sends what proves who somebody is; the answer holds the token of the session that begins. Promises the server's
 * message. A refusal fails with it, also in an answer that calls itself successful.
 */
export async function beginSession(
  path: string,
  fields: Readonly<Record<string, string>>,
  /** Off where the page itself tells what is wrong. */
  { handleError = true } = {},
): Promise<string> {
  const answer = await repeatable(apiPost(path, { fields, handleError, asSnackBar: true }));
  const { access_token: token, message } = answer.envelope;
  if (typeof token !== "string" || !token) throw new ApiError(answer);
  // A phone that can't store the session keeps it until the app closes.
  await session.begin(token).catch((error) => logError("session.begin", error));
  return typeof message === "string" ? message : "";
}

/** Has the way to a new password mailed. Promises the server's message. */
export async function requestPasswordReset(email: string): Promise<string> {
  const request = apiPost("/password/forgot", { fields: { email }, handleError: true, asSnackBar: true });
  const answer = await repeatable(request);
  const { success, message } = answer.envelope;
  if (success !== true) throw new ApiError(answer);
  return String(message);
}

/** Without an answer people may simply try again: there is no result to look for first. */
function repeatable<T>(request: Promise<T>): Promise<T> {
  return request.catch((error) => {
    throw error instanceof UnknownOutcomeError ? new NetworkError("No answer") : error;
  });
}

/** Tells the server where push messages reach the member. Nobody is kept waiting or told when that fails. */
export async function uploadPushToken(): Promise<void> {
  try {
    const token = String(await readPushToken());
    const fields = { token, device, install_id: String(await readInstallationId()) };
    await apiPost("/token/firebase", { headers: authorizedHeaders, fields });
  } catch (error) {
    logError("uploadPushToken", error);
  }
}

/** The server knows this one name for every phone. */
const device = "android";

const patience = 5000;

/** Ends the session on this phone, even when the server refuses or nobody answers. */
export async function signOut(): Promise<void> {
  const farewells = [logout(), deleteMessagingToken(), ...topics().map(unsubscribeFromTopic)];
  const said = Promise.all(farewells.map((farewell) => farewell.catch((error) => logError("signOut", error))));
  await Promise.race([said, delay(patience)]);
  await session.end();
}

async function logout() {
  const fields = { device, install_id: String(await readInstallationId()) };
  await apiPost("/logout", { headers: authorizedHeaders, fields });
}

const topics = () =>
  ["product_normal", "product_auction", "product_curated", "product_snatch"].map(
    (topic) => `${settings.topicPrefix}_${topic}`,
  );
