import { discardBlocs } from "./blocs";
import {
  deleteSecureValue,
  readSecureText,
  readSecureValue,
  StorageKey,
  writeSecureText,
  writeSecureValue,
} from "./storage";

/** Who uses the app: a guest or a member with a token. Kept in memory and saved in the secure store. */
let token: string | null = null;
let isOver = new AbortController();

export const session = {
  get isLoggedIn(): boolean {
    return token !== null;
  },
  get token(): string | null {
    return token;
  },

  /** Takes up the session that an earlier run of the app left. */
  async restore(): Promise<void> {
    const [isLogin, saved] = await Promise.all([
      readSecureText(StorageKey.isLogin),
      readSecureValue(StorageKey.accessToken),
    ]);
    token = isLogin === "true" && typeof saved === "string" && saved ? saved : null;
    if (!token) await forget();
  },

  async begin(newToken: string): Promise<void> {
    token = newToken;
    discardBlocs("sign-in");
    await Promise.all([
      writeSecureValue(StorageKey.accessToken, newToken),
      writeSecureText(StorageKey.isLogin, "true"),
    ]);
  },

  /** Ends the session that `ofToken` belongs to; a late answer to an older one ends nothing. */
  async end(ofToken: string | null = token): Promise<boolean> {
    if (!token || ofToken !== token) return false;
    token = null;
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
