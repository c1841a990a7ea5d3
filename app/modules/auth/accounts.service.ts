import { ApiError, apiPost, orFindOut } from "@/core/api";
import { delay } from "@/core/clock";
import { authorizedHeaders } from "@/core/headers";
import { logError } from "@/core/log";
import { memberIsGone } from "@/core/member";
import { session } from "@/core/session";
import { settings } from "@/core/settings";
import { deleteAllValues } from "@/core/storage";
import { readInstallationId } from "@/platform/installation";
import { deleteMessagingToken, readPushToken, unsubscribeFromTopic } from "@/platform/push";
import type { LoginProvider } from "@/platform/socialSignIn";

export const login = (email: string, password: string) => beginSession("/login", { email, password });
/** Signs in with what Google or Apple said about the user. */
export const socialLogin = (provider: LoginProvider, token: string) =>
  beginSession("/social_login", { provider, token });
/** The same for somebody new. Promises the server's greeting. */
export const socialRegister = (provider: LoginProvider, token: string) =>
  orFindOut(beginSession("/social_register", { provider, token }, { isRepeatable: false }), () =>
    beginSession("/social_login", { provider, token }, { handleError: false }),
  );

/**
 * Sends what proves who somebody is; the answer holds the token of the session that begins. Promises the server's
 * message. A refusal fails with it, also in an answer that calls itself successful.
 */
export async function beginSession(...proof: Proof): Promise<string> {
  const { token, message } = await exchange(...proof);
  // A phone that can't store the session keeps it until the app closes.
  await session.begin(token).catch((error) => logError("session.begin", error));
  return message;
}

/** Fails unless this is somebody's password. Nobody is signed in by that. */
export async function checkPassword(email: string, password: string): Promise<void> {
  await exchange("/login", { email, password }, { handleError: false });
}

type Proof = [
  path: string,
  fields: Readonly<Record<string, string>>,
  /** `handleError` is off where the page itself tells what is wrong. */
  options?: { handleError?: boolean; isRepeatable?: boolean },
];

async function exchange(...[path, fields, { handleError = true, isRepeatable = true } = {}]: Proof) {
  const answer = await apiPost(path, { fields, handleError, asSnackBar: true, isRepeatable });
  const { success, access_token: token } = answer.envelope;
  if (success === false || typeof token !== "string" || !token) throw new ApiError(answer);
  return { token, message: answer.message };
}

/** The account still has to prove its e-mail address. The server tells it in words alone. */
export const awaitsVerification = (error: unknown) =>
  error instanceof ApiError && error.message.toLowerCase().includes("silahkan verifikasi akun anda.");

/** Has the way to a new password mailed. Promises the server's message. */
export async function requestPasswordReset(email: string): Promise<string> {
  const options = { fields: { email }, handleError: true, asSnackBar: true, isRepeatable: true };
  return (await apiPost("/password/forgot", options)).confirm();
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
  await say([logout(), deleteMessagingToken(), ...topics().map(unsubscribeFromTopic)]);
  await session.end();
  await memberIsGone();
}

/** The account is closed for good: the phone forgets everything that it has kept. */
export async function forgetAccount(): Promise<void> {
  await say([deleteMessagingToken()]);
  await session.end();
  await memberIsGone();
  await deleteAllValues();
}

async function say(farewells: readonly Promise<void>[]) {
  const said = farewells.map((farewell) => farewell.catch((error) => logError("signOut", error)));
  await Promise.race([Promise.all(said), delay(patience)]);
}

async function logout() {
  const fields = { device, install_id: String(await readInstallationId()) };
  await apiPost("/logout", { headers: authorizedHeaders, fields });
}

const topics = () =>
  ["product_normal", "product_auction", "product_curated", "product_snatch"].map(
    (topic) => `${settings.environment}_${topic}`,
  );
