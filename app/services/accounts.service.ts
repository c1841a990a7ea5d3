import { ApiError, apiPost, resolveOutcome } from "@/core/api";
import { delay } from "@/core/clock";
import { onReconnect } from "@/core/connection";
import { publicHeaders } from "@/core/headers";
import { logError } from "@/core/log";
import { clearMemberData, clearStoredMemberData } from "@/core/member";
import { session, sessionSignal } from "@/core/session";
import { settings } from "@/core/settings";
import { deleteAllValues, deleteSecureValue, readSecureValue, StorageKey, writeSecureValue } from "@/core/storage";
import { readInstallationId } from "@/platform/installation";
import { deleteMessagingToken, readPushToken, unsubscribeFromTopic } from "@/platform/push";
import type { LoginProvider } from "@/platform/socialSignIn";

/** Signs in with e-mail address and password. Leaving the sign-in page aborts `signal`: then no session begins. */
export const login = (email: string, password: string, signal: AbortSignal) =>
  beginSession("/login", { email, password }, { signal });
/** Signs in with a token from Google or Apple. */
export const socialLogin = (provider: LoginProvider, token: string, signal: AbortSignal) =>
  beginSession("/social_login", { provider, token }, { signal });
/**
 * Creates an account with a token from Google or Apple, and returns the server's greeting. If there is no response,
 * signs in instead: that works if the account was created.
 */
export const socialRegister = (provider: LoginProvider, token: string, signal: AbortSignal) =>
  resolveOutcome(beginSession("/social_register", { provider, token }, { isRepeatable: false, signal }), () =>
    beginSession("/social_login", { provider, token }, { handleError: false, signal }),
  );

/**
 * Sends the proof of who the user is, and begins the session whose token the response holds. Returns the server's
 * message. Throws an `ApiError` if the server refuses, also when the refusal comes with status 200.
 */
export async function beginSession(...proof: Proof): Promise<string> {
  const { token, message } = await exchange(...proof);
  // If the phone can't store the token, the session lasts until the app closes.
  await session.begin(token).catch((error) => logError("session.begin", error));
  return message;
}

/** Throws unless this is the account's password. Begins no session. */
export async function checkPassword(email: string, password: string): Promise<void> {
  await exchange("/login", { email, password }, { handleError: false });
}

type Proof = [
  path: string,
  fields: Readonly<Record<string, string>>,
  /** `handleError` is off where the caller handles the error itself. */
  options?: { handleError?: boolean; isRepeatable?: boolean; signal?: AbortSignal },
];

async function exchange(...[path, fields, options]: Proof) {
  const response = await apiPost(path, {
    headers: publicHeaders,
    handleError: true,
    asSnackBar: true,
    isRepeatable: true,
    ...options,
    fields,
  });
  const { success, access_token: token } = response.envelope;
  if (success === false || typeof token !== "string" || !token) throw new ApiError(response);
  return { token, message: response.message };
}

/** True if the account's e-mail address is not verified yet. The server says so only in its message. */
export const awaitsVerification = (error: unknown) =>
  error instanceof ApiError && error.message.toLowerCase().includes("silahkan verifikasi akun anda.");

/** Requests an e-mail for choosing a new password. Returns the server's message. */
export async function requestPasswordReset(email: string): Promise<string> {
  const options = {
    headers: publicHeaders,
    fields: { email },
    handleError: true,
    asSnackBar: true,
    isRepeatable: true,
  };
  return (await apiPost("/password/forgot", options)).confirm();
}

/**
 * Sends the phone's push token to the server, so that push messages reach the member. After a failure, sends it again
 * when the connection returns: until then, the phone gets no messages, or those of the member before.
 */
export async function uploadPushToken(): Promise<void> {
  const sessionIsOver = sessionSignal();
  await deleteLastPushToken();
  if (sessionIsOver.aborted) return;
  try {
    // the server expects the text "null" for a missing value
    const token = String(await readPushToken());
    const fields = { token, device, install_id: String(await readInstallationId()) };
    await apiPost("/token/firebase", { fields, signal: sessionIsOver });
  } catch (error) {
    if (sessionIsOver.aborted) return;
    logError("uploadPushToken", error);
    const stop = onReconnect(() => {
      stop();
      void uploadPushToken();
    });
    sessionIsOver.addEventListener("abort", stop);
  }
}

/** Every phone sends this device name, iPhones too: the server knows no other. */
const device = "android";

const maxWait = 5000;

/** Ends the session on this phone, even if the server refuses or there is no response. */
export const signOut = () =>
  leave([logout, deleteMessagingToken, ...topics.map((topic) => () => unsubscribeFromTopic(topicName(topic)))]);

/** For an account that was closed for good: deletes everything that the app has stored, and ends the session. */
export async function forgetAccount(): Promise<void> {
  await session.leave();
  await deleteAllValues();
  await leave([deleteMessagingToken]);
}

type SignOutStep = () => Promise<void>;

/**
 * The sign-out steps of the previous session: they delete the push token, for example. The next member's push token is
 * read only after them, because they would delete that token, too.
 */
let lastSignOut: Promise<void> = Promise.resolve();

/**
 * Deletes the member's data from the phone first, because the app may be closed before the sign-out steps are done. The
 * session itself ends after the sign-out steps, whose requests need its token, or after `maxWait`. Data that the
 * session has stored in the meantime is deleted then.
 */
async function leave(signOutSteps: readonly SignOutStep[]) {
  const { token } = session;
  await session.leave();
  await clearStoredMemberData();
  await writeSecureValue(StorageKey.signOutIsPending, true).catch((error) => logError("leave", error));
  lastSignOut = runSignOutSteps(signOutSteps);
  await Promise.race([lastSignOut, delay(maxWait)]);
  await session.end(token);
  // the next member may have signed in during the sign-out steps: that session and its data stay
  if (!session.isLoggedIn) await clearMemberData();
}

async function runSignOutSteps(signOutSteps: readonly SignOutStep[]) {
  const said = await Promise.allSettled(signOutSteps.map((signOutStep) => signOutStep()));
  const failures = said.filter((end) => end.status === "rejected");
  for (const { reason } of failures) logError("signOut", reason);
  if (!failures.length)
    await deleteSecureValue(StorageKey.signOutIsPending).catch((error) => logError("runSignOutSteps", error));
}

/**
 * Deletes the previous member's push token if that has failed so far. Otherwise the phone would still get that member's
 * messages.
 */
function deleteLastPushToken(): Promise<void> {
  lastSignOut = lastSignOut.then(async () => {
    if (await readSecureValue(StorageKey.signOutIsPending)) await runSignOutSteps([deleteMessagingToken]);
  });
  return lastSignOut;
}

/**
 * Runs at each start of the app. Sends the member's push token again, because the system changes it at times, and
 * because the request after the sign-in may have failed: a seller would hear of no orders for months. For a guest,
 * deletes the previous member's push token if that has failed so far.
 */
export const renewPushToken = () => (session.isLoggedIn ? uploadPushToken() : deleteLastPushToken());

/**
 * Resolves when the sign-out steps of the previous session have ended. Subscribe to topics only then: they belong to a
 * push token, and these steps delete the old one.
 */
export const lastSignOutDone = () => lastSignOut;

async function logout() {
  const fields = { device, install_id: String(await readInstallationId()) };
  await apiPost("/logout", { fields });
}

/** The push topics from which the phone is unsubscribed when the member signs out. */
const topics = ["product_normal", "product_auction", "product_curated", "product_snatch"] as const;

/** Returns the full name of a topic: each deployment has its own topics. */
export const topicName = (topic: (typeof topics)[number]) => `${settings.environment}_${topic}`;
