/*
 * Checks that push functions end quietly in a browser even when Firebase is available. The
 * messaging plugin must not even be loaded, so its mock throws on import.
 */
import { expect, test, vi } from "vitest";
import { deleteMessagingToken, initNotifications, readPushToken } from "./push";

vi.mock("./firebase", () => ({ firebaseApp: async () => ({}) }));
vi.mock("@capacitor-firebase/messaging", () => {
  throw new Error("Browsers get no push messages");
});

test.each([
  ["asks for no permission to show notifications", initNotifications],
  ["reads no push token, which would fail", readPushToken],
  ["deletes no push token at sign-out, which would fail", deleteMessagingToken],
])("in a browser with Firebase set up, %s", async (_, call) => {
  // `?? null` lets one check cover the functions that return nothing and the one that returns
  // null.
  expect((await call()) ?? null).toBeNull();
});
