import { ApiError, apiPost, orFindOut } from "@/core/api";
import { delay } from "@/core/clock";
import { authorizedHeaders } from "@/core/headers";
import { logError } from "@/core/log";
import { forgetMember, memberIsGone } from "@/core/member";
import { session, untilSessionEnds } from "@/core/session";
import { settings } from "@/core/settings";
import { deleteAllValues, deleteSecureValue, readSecureValue, StorageKey, writeSecureValue } from "@/core/storage";
import { readInstallationId } from "@/platform/installation";
import { deleteMessagingToken, readPushToken, unsubscribeFromTopic } from "@/platform/push";
import type { LoginProvider } from "@/platform/socialSignIn";

/** Whoever leaves the page where he signs in isn't signed in later: its `signal` aborts, and no session begins. */
export const login = (email: string, password: string, signal: AbortSignal) =>
  beginSession("/login", { email, password }, { signal });
/** Signs in with what Google or Apple said about the user. */
export const socialLogin = (provider: LoginProvider, token: string, signal: AbortSignal) =>
  beginSession("/social_login", { provider, token }, { signal });
/** The same for somebody new. Promises the server's greeting. */
export const socialRegister = (provider: LoginProvider, token: string, signal: AbortSignal) =>
  orFindOut(beginSession("/social_register", { provider, token }, { isRepeatable: false, signal }), () =>
    beginSession("/social_login", { provider, token }, { handleError: false, signal }),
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
  options?: { handleError?: boolean; isRepeatable?: boolean; signal?: AbortSignal },
];

async function exchange(...[path, fields, options]: Proof) {
  const answer = await apiPost(path, { handleError: true, asSnackBar: true, isRepeatable: true, ...options, fields });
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
  const sessionIsOver = untilSessionEnds();
  await giveUpLastAddress();
  if (sessionIsOver.aborted) return;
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
export const signOut = () =>
  leave([logout, deleteMessagingToken, ...topics().map((topic) => () => unsubscribeFromTopic(topic))]);

/** The account is closed for good: the phone forgets everything that it has kept. */
export async function forgetAccount(): Promise<void> {
  await session.leave();
  await deleteAllValues();
  await leave([deleteMessagingToken]);
}

type Farewell = () => Promise<void>;

/** May still be under way when the next member signs in: it would take his push token, too. */
let lastFarewell: Promise<void> = Promise.resolve();

/**
 * The phone forgets its member first, for the app may be closed while a farewell hangs. The session itself lasts until
 * that is said; what it has kept meanwhile goes with it.
 */
async function leave(farewells: readonly Farewell[]) {
  await session.leave();
  await forgetMember();
  await writeSecureValue(StorageKey.farewellIsDue, true).catch((error) => logError("leave", error));
  lastFarewell = say(farewells);
  await Promise.race([lastFarewell, delay(patience)]);
  await session.end();
  await memberIsGone();
}

async function say(farewells: readonly Farewell[]) {
  const said = await Promise.allSettled(farewells.map((farewell) => farewell()));
  const failures = said.filter((end) => end.status === "rejected");
  for (const { reason } of failures) logError("signOut", reason);
  if (!failures.length) await deleteSecureValue(StorageKey.farewellIsDue).catch((error) => logError("say", error));
}

/** While nobody has heard that the last member left, the phone would still get his messages. */
function giveUpLastAddress(): Promise<void> {
  lastFarewell = lastFarewell.then(async () => {
    if (await readSecureValue(StorageKey.farewellIsDue)) await say([deleteMessagingToken]);
  });
  return lastFarewell;
}

/** For the next start. Who has signed in since has an address of his own. */
export async function repeatFarewell(): Promise<void> {
  if (!session.isLoggedIn) await giveUpLastAddress();
}

/** Topics of push messages belong to a push token: subscribing waits until the last member's token is gone. */
export const farewellIsSaid = () => lastFarewell;

async function logout() {
  const fields = { device, install_id: String(await readInstallationId()) };
  await apiPost("/logout", { headers: authorizedHeaders, fields });
}

const topics = () =>
  ["product_normal", "product_auction", "product_curated", "product_snatch"].map(
    (topic) => `${settings.environment}_${topic}`,
  );
