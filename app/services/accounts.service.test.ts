/*
 * Runs sign-out and push-token handling against the session and storage modules, with the push
 * module mocked and `fetch` replaced by a recorder. Each test starts logged in with the token
 * "token" and one stored search, then checks which requests went out and how often the push token
 * was deleted. The code under test keeps its last sign-out promise at module level, so it outlives
 * a test; the tests therefore await the sign-outs they start.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { delay } from "@/core/clock";
import { announceReconnect } from "@/core/connection";
import { session } from "@/core/session";
import { readSecureValue, StorageKey, writeSecureText } from "@/core/storage";
import { deleteMessagingToken, readPushToken, subscribeToTopic } from "@/platform/push";
import { secureStore } from "@/platform/secureStore";
import { forgetAccount, renewPushToken, signOut, uploadPushToken } from "./accounts.service";
import { followProducts } from "./productAlerts";

vi.mock("@/platform/push");

/** One entry for each request, with the session token and the last search that the phone still stores then. */
const requests: unknown[] = [];
/**
 * A second call swaps the answer but keeps the list, so counts run across both. The entry is added
 * before `answer` runs, so a request that fails offline counts too.
 */
const recordRequests = (answer: () => Promise<Response>) =>
  vi.stubGlobal("fetch", async (url: string, { headers, body }: { headers: Record<string, string>; body: Blob }) => {
    const stored = await readSecureValue(StorageKey.accessToken);
    requests.push({
      url,
      stored,
      authorization: headers.Authorization,
      pushToken: new URLSearchParams(await body.text()).get("token"),
      lastSearch: await readSecureValue(StorageKey.lastSearch),
    });
    return answer();
  });

beforeEach(async () => {
  requests.length = 0;
  vi.mocked(deleteMessagingToken).mockReset().mockResolvedValue();
  // Clearing comes before `session.begin`, which stores the token that the tests expect to find.
  await secureStore.clear();
  await session.begin("token");
  await writeSecureText(StorageKey.lastSearch, '"charizard"');
});

// `leave` empties the storage before it runs `logout`, so `stored` is null while the header still
// gets the token from the session in memory. The logout fields hold no `token`, hence the null
// `pushToken`.
test("deletes the stored searches and token before the logout request, which still carries the token", async () => {
  recordRequests(async () => Response.json({ success: true }));
  await signOut();
  expect(requests).toEqual([
    {
      url: "https://api.test/v1/logout",
      stored: null,
      authorization: "Bearer token",
      pushToken: null,
      lastSearch: null,
    },
  ]);
  expect(session.isLoggedIn).toBe(false);

  // All sign-out steps succeeded, so the pending mark is gone and this start deletes nothing: the
  // one call is the sign-out's own.
  await renewPushToken();
  expect(deleteMessagingToken).toHaveBeenCalledOnce();
});

// The first call fails during `leave`, the second succeeds at the first start and removes the
// pending mark, so the second start adds none: two in total. `forgetAccount` wipes the storage
// before `leave` writes the mark, so the mark survives there too.
test.each([
  ["a logout", signOut],
  ["the account was closed", forgetAccount],
])("if deleting the push token fails after %s, deletes the token once, at the next start", async (_, leave) => {
  recordRequests(() => Promise.reject(new TypeError("offline")));
  vi.mocked(deleteMessagingToken).mockRejectedValueOnce(new Error("offline"));
  await leave();
  await renewPushToken();
  await renewPushToken();
  expect(deleteMessagingToken).toHaveBeenCalledTimes(2);
});

test("deletes the old push token before the next member gets a new token, after a logout offline", async () => {
  recordRequests(() => Promise.reject(new TypeError("offline")));
  vi.mocked(deleteMessagingToken).mockRejectedValueOnce(new Error("offline"));
  await signOut();

  const steps: string[] = [];
  const noted = (step: string) => async () => void steps.push(step);
  vi.mocked(deleteMessagingToken).mockImplementation(noted("last address given up"));
  vi.mocked(readPushToken).mockImplementation(async () => {
    steps.push("new address");
    return "new";
  });
  vi.mocked(subscribeToTopic).mockImplementation(noted("products followed"));
  recordRequests(async () => Response.json({ success: true }));
  await session.begin("another token");
  // `uploadPushToken` extends the last sign-out promise synchronously, before `followProducts` is
  // called, so whoever then waits for that promise also waits for the repeated deletion.
  await Promise.all([uploadPushToken(), followProducts("normal", true)]);
  expect(steps[0]).toBe("last address given up");
  // After the deletion, the upload and the subscription run independently, so their order is not
  // fixed and the steps are sorted.
  expect(steps.slice(1).toSorted()).toEqual(["new address", "products followed"]);
});

test("sends the current push token for the member when the app starts", async () => {
  recordRequests(async () => Response.json({ success: true }));
  vi.mocked(readPushToken).mockResolvedValue("changed since");
  await renewPushToken();
  const expected = {
    url: "https://api.test/v1/token/firebase",
    authorization: "Bearer token",
    pushToken: "changed since",
  };
  expect(requests).toMatchObject([expected]);
});

// The session changes after `uploadPushToken` has passed its own check, so only the signal handed
// to `apiPost` can still stop the request.
test.each([
  ["the session ends", () => session.end()],
  ["another member signs in", () => session.begin("another token")],
])("sends no push token if %s while the phone reads the token", async (_, change) => {
  recordRequests(async () => Response.json({ success: true }));
  vi.mocked(readPushToken).mockImplementation(async () => {
    await change();
    return "of the last session";
  });
  await renewPushToken();
  expect(requests).toEqual([]);
});

test.each([
  ["a logout", signOut],
  ["the account was closed", forgetAccount],
])("keeps the session of a member who signs in while the push token is being deleted after %s", async (_, leave) => {
  recordRequests(async () => Response.json({ success: true }));
  let finish = () => {};
  vi.mocked(deleteMessagingToken).mockReturnValue(new Promise((done) => (finish = done)));
  const leaving = leave();
  // `leave` first clears the storage. Waiting for this call ensures that the next member signs in
  // during the sign-out steps, not before them.
  await vi.waitUntil(() => vi.mocked(deleteMessagingToken).mock.calls.length);
  await session.begin("another token");
  finish();
  await leaving;
  expect(session.token).toBe("another token");
});

test("sends the push token again when the connection returns, unless the session has ended since", async () => {
  vi.mocked(readPushToken).mockResolvedValue("address");
  recordRequests(() => Promise.reject(new TypeError("offline")));
  await uploadPushToken();
  recordRequests(async () => Response.json({ success: true }));
  announceReconnect();
  await vi.waitUntil(() => requests.length === 2);
  // The retry unsubscribed itself before it ran, so this announcement sends nothing.
  announceReconnect();

  recordRequests(() => Promise.reject(new TypeError("offline")));
  await uploadPushToken();
  await session.end();
  announceReconnect();
  // A wrong retry would send its request asynchronously; without this pause the count of three
  // (failure, retry, second failure) would be checked too early.
  await delay(20);
  expect(requests).toHaveLength(3);
});
