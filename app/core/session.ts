import { discardBlocs } from "./blocs";
import { logError } from "./log";
import { deleteSecureValue, readStoredValue, StorageKey, writeSecureText, writeSecureValue } from "./storage";

/** The token of the signed-in member, or null for a guest. It is kept in memory and in the secure store. */
let token: string | null = null;
let isBeingLeft = false;
let isOver = new AbortController();

export const session = {
  get isLoggedIn(): boolean {
    return token !== null;
  },
  get token(): string | null {
    return token;
  },
  /** True while the member is logging out. A response that the session has expired is then ignored. */
  get isBeingLeft(): boolean {
    return isBeingLeft;
  },

  /**
   * Restores the session of the last run. If the secure store can't be read, the session waits there for the next
   * start.
   */
  async restore(): Promise<void> {
    try {
      const [isLogin, saved] = await Promise.all([StorageKey.isLogin, StorageKey.accessToken].map(readStoredValue));
      token = isLogin === true && typeof saved === "string" && saved ? saved : null;
      if (!token) await forget();
    } catch (error) {
      logError("session.restore", error);
    }
  },

  async begin(newToken: string): Promise<void> {
    // if another member signs in during a session, the work of the first member must not pass to the second
    if (await session.end()) discardBlocs("member-gone");
    token = newToken;
    discardBlocs("sign-in");
    await Promise.all([
      writeSecureValue(StorageKey.accessToken, newToken),
      writeSecureText(StorageKey.isLogin, "true"),
    ]);
  },

  /**
   * Removes the stored session, so that the next start of the app finds a guest. The session in memory lasts until
   * `end`, because the last requests of the logout still need its token.
   */
  async leave(): Promise<void> {
    isBeingLeft = token !== null;
    await forget();
  },

  /** Ends the session that `ofToken` belongs to. A late response to an older session therefore ends nothing. */
  async end(ofToken: string | null = token): Promise<boolean> {
    if (!token || ofToken !== token) return false;
    token = null;
    isBeingLeft = false;
    isOver.abort();
    isOver = new AbortController();
    discardBlocs("sign-out");
    await forget();
    return true;
  },
};

/**
 * Returns a signal that aborts when the current session ends. Pass it to everything that continues after its page is
 * closed, such as an upload, so that nothing goes on under another member's name. Keep work that should wait for its
 * member in the `memberStore`.
 */
export const sessionSignal = (): AbortSignal => isOver.signal;

function forget() {
  const keys = [StorageKey.isLogin, StorageKey.accessToken, StorageKey.expiredRating];
  return Promise.allSettled(keys.map(deleteSecureValue));
}
