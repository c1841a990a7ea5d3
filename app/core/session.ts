import { discardBlocs } from "./blocs";
import { logError } from "./log";
import { deleteSecureValue, readStoredValue, StorageKey, writeSecureText, writeSecureValue } from "./storage";

/** Who uses the app: a guest or a member with a token. Kept in memory and saved in the secure store. */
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
  /** Its member is on his way out: what the server says of the session now is no news to him. */
  get isBeingLeft(): boolean {
    return isBeingLeft;
  },

  /** Takes up the session that an earlier run of the app left. One that can't be read now waits for the next start. */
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
    // somebody may sign in above a live session: what its member has under way is not for the next one
    if (await session.end()) discardBlocs("member-gone");
    token = newToken;
    discardBlocs("sign-in");
    await Promise.all([
      writeSecureValue(StorageKey.accessToken, newToken),
      writeSecureText(StorageKey.isLogin, "true"),
    ]);
  },

  /** The next start finds nobody. The session itself lasts until its `end`, for the farewell. */
  async leave(): Promise<void> {
    isBeingLeft = token !== null;
    await forget();
  },

  /** Ends the session that `ofToken` belongs to; a late answer to an older one ends nothing. */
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
 * Aborts when the present session ends. Give it to whatever outlives its page, such as an upload: nothing goes on in
 * somebody else's name. What shall wait for its member is kept in the `memberStore`.
 */
export const untilSessionEnds = (): AbortSignal => isOver.signal;

function forget() {
  const keys = [StorageKey.isLogin, StorageKey.accessToken, StorageKey.expiredRating];
  return Promise.allSettled(keys.map(deleteSecureValue));
}
