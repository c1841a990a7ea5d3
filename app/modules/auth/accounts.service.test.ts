/*
 * Checks how a member leaves the phone: what is deleted before the logout request, and what
 * happens later if the push token couldn't be deleted. The push platform is mocked and fetch is
 * replaced in each test, while the secure store and the session are the real modules, so the order
 * of their writes can be observed. Every test starts signed in, with one remembered search.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { session } from "@/core/session";
import { readSecureValue, StorageKey, writeSecureText } from "@/core/storage";
import { deleteMessagingToken, readPushToken, subscribeToTopic } from "@/platform/push";
import { secureStore } from "@/platform/secureStore";
import { followProducts } from "../notification/productAlerts";
import { finishLastSignOut, forgetAccount, signOut, uploadPushToken } from "./accounts.service";

vi.mock("@/core/settings", () => ({ settings: { apiUrl: "http://pasar/v1", apiKey: "kunci-sandbox" } }));
vi.mock("@/platform/push");

/** One entry for each logout request: what the phone still stores then, and the token of the request. */
const logouts: unknown[] = [];
/**
 * Replaces fetch with one that notes the state of the phone at the moment of the request and then
 * gives the chosen answer, which may be a rejection.
 */
const recordLogout = (answer: () => Promise<Response>) =>
  vi.stubGlobal("fetch", async (url: string, { headers }: { headers: Record<string, string> }) => {
    // Read inside the fake fetch and not after signOut, since only this moment shows whether
    // deletion came before the request.
    const stored = await readSecureValue(StorageKey.accessToken);
    logouts.push({
      url,
      stored,
      name: headers.Authorization,
      lastSearch: await readSecureValue(StorageKey.lastSearch),
    });
    return answer();
  });

beforeEach(async () => {
  logouts.length = 0;
  // The reset also drops the call count and any queued failure of the test before, on which the
  // counts below depend.
  vi.mocked(deleteMessagingToken).mockReset().mockResolvedValue();
  // The store has to be cleared before the session begins, or the new token would be wiped as
  // well.
  await secureStore.clear();
  await session.begin("token");
  await writeSecureText(StorageKey.lastSearch, '"charizard"');
});

test("deletes the member's data from the phone before the logout request, which still carries the token", async () => {
  recordLogout(async () => Response.json({ success: true }));
  await signOut();
  // The stored token is gone while the header still carries it: the session keeps it in memory
  // until the request has been made.
  expect(logouts).toEqual([{ url: "http://pasar/v1/logout", stored: null, name: "Bearer token", lastSearch: null }]);
  expect(session.isLoggedIn).toBe(false);

  // Nothing is left to do after a successful logout, so the count of deletions stays at one.
  await finishLastSignOut();
  expect(deleteMessagingToken).toHaveBeenCalledOnce();
});

test.each([
  ["Log Out", signOut],
  ["a closed account", forgetAccount],
])("deletes the push token once at the next start if that failed after %s", async (_, leave) => {
  recordLogout(() => Promise.reject(new TypeError("offline")));
  // Fails the first deletion only; later calls fall back to the success set up before each test.
  vi.mocked(deleteMessagingToken).mockRejectedValueOnce(new Error("offline"));
  await leave();
  await finishLastSignOut();
  await finishLastSignOut();
  // One failed call while leaving and one successful repeat make two. The second repeat finds
  // nothing due and adds none.
  expect(deleteMessagingToken).toHaveBeenCalledTimes(2);
});

test("deletes the old push token before the next member gets a new token, after a logout offline", async () => {
  recordLogout(() => Promise.reject(new TypeError("offline")));
  vi.mocked(deleteMessagingToken).mockRejectedValueOnce(new Error("offline"));
  await signOut();

  const steps: string[] = [];
  const noted = (step: string) => async () => void steps.push(step);
  // Set after signOut has ended, so the failed first attempt isn't among the steps and the entry
  // noted here is the repeat.
  vi.mocked(deleteMessagingToken).mockImplementation(noted("last address given up"));
  vi.mocked(readPushToken).mockImplementation(async () => {
    steps.push("new address");
    return "new";
  });
  vi.mocked(subscribeToTopic).mockImplementation(noted("products followed"));
  recordLogout(async () => Response.json({ success: true }));
  await session.begin("another token");
  await Promise.all([uploadPushToken(), followProducts("normal", true)]);
  expect(steps[0]).toBe("last address given up");
  // Upload and subscription run side by side, so their order is open and is sorted away; only the
  // first step is fixed.
  expect(steps.slice(1).toSorted()).toEqual(["new address", "products followed"]);
});
