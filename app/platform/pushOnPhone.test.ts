/*
 * Lets the first token request fail as on an iPhone, and follows `readPushToken` through its wait
 * to the second request.
 */
import { expect, test, vi } from "vitest";
import { readPushToken } from "./push";

vi.mock("./runtime", async (original) => ({ ...(await original<object>()), isNative: true, isIos: true }));
vi.mock("./firebase", () => ({ firebaseApp: async () => ({}) }));
const getToken = vi.hoisted(() => vi.fn());
vi.mock("@capacitor-firebase/messaging", () => ({
  FirebaseMessaging: { getToken },
}));

test("asks an iPhone for the push token again if Apple has not sent its own yet", async () => {
  vi.useFakeTimers();
  getToken.mockRejectedValueOnce(new Error("No APNS token specified")).mockResolvedValue({ token: "push-token" });
  // Not awaited yet, because the retry waits on the fake clock, which moves only with the next
  // line.
  const token = readPushToken();
  // Has to cover the whole wait in `readPushToken`, or the promise stays pending.
  await vi.advanceTimersByTimeAsync(5000);
  expect(await token).toBe("push-token");
});
