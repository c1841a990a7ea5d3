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
    discardBlocs("sign-out");
    await forget();
    return true;
  },
};

function forget() {
  const keys = [StorageKey.isLogin, StorageKey.accessToken, StorageKey.expiredRating];
  return Promise.allSettled(keys.map(deleteSecureValue));
}
