/*
 * Simulates a phone that is online but whose requests all fail after a set time, and checks how
 * often `watchConnectivity` has them repeated.
 */
import { expect, test, vi } from "vitest";
import { onReconnect } from "@/core/connection";
import { send } from "@/platform/http";
import { watchConnectivity } from "./connection";

vi.mock("@/platform/connectivity", () => ({
  connectionKind: async () => "wifi",
  canReachInternet: async () => true,
  onNetworkChange: () => {},
}));

test("retries what fails after the return to the app, also after a late failure, but not forever", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("document", Object.assign(new EventTarget(), { hidden: false }));
  vi.stubGlobal("fetch", async (_: string, { headers }: { headers: { after: string } }) => {
    await new Promise((done) => setTimeout(done, Number(headers.after)));
    throw new TypeError("the connection was cut");
  });
  const sent: string[] = [];
  const failed = new Set<string>();
  const load = async (after: string) => {
    sent.push(after);
    failed.delete(after);
    await send({ method: "GET", url: "https://api.test/", headers: { after } }).catch(() => failed.add(after));
  };
  // Has to precede the event below, which opens the period in which failures are retried.
  watchConnectivity();
  onReconnect(() => failed.forEach((after) => void load(after)));

  document.dispatchEvent(new Event("visibilitychange"));
  for (const after of ["10", "1000"]) void load(after);
  // At 10 ms the first request fails, sets the limit to 10 and is retried. That retry, sent at 10,
  // is not below the limit, so its failure triggers nothing. At 1000 ms the second fails; it was
  // sent at 0, so both go out once more.
  await vi.advanceTimersByTimeAsync(60_000);
  // the late failure retries the first request, too, which has failed again by then
  expect(sent).toEqual(["10", "1000", "10", "10", "1000"]);
});
