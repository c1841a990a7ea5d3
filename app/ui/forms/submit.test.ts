/*
 * Checks when submit itself reports a failed change: only if the page was left while the session
 * went on, and not for an aborted request. Each row runs a change that leaves the page or signs
 * out before it fails, then counts the snack bars.
 */
import { expect, test, vi } from "vitest";
import type { Loaded } from "@/core/loaded";
import { record, value } from "@/core/record";
import { session } from "@/core/session";
import { showSnackBar } from "../popups/snackBar";
import { submit } from "./submit";

vi.mock("../popups/snackBar");

const State = record("State", { saving: value<Loaded<string> | null>(null) });

test.each([
  [
    "shows no message about a failed change while its page is open",
    { leaves: false, signsOut: false },
    new Error("Offline"),
    0,
  ],
  [
    "shows a message about a failed change after its page was left",
    { leaves: true, signsOut: false },
    new Error("Offline"),
    1,
  ],
  [
    "shows no message about a failed change after the session has ended",
    { leaves: true, signsOut: true },
    new Error("Offline"),
    0,
  ],
  [
    "shows no message about a change that was aborted together with its page",
    { leaves: true, signsOut: false },
    new DOMException("", "AbortError"),
    0,
  ],
])("%s", async (_, { leaves, signsOut }, error, times) => {
  // The mock is shared by all rows, so calls from an earlier row would be counted too.
  vi.mocked(showSnackBar).mockClear();
  await session.begin("token");
  const page = new AbortController();
  // The pause lets submit start and read the session's signal before the page or session ends.
  const change = async (): Promise<string> => {
    await null; // a response never comes at once
    if (leaves) page.abort();
    if (signsOut) await session.end();
    throw error;
  };
  const saved = submit({ state: State() }, "saving", change(), { emit: () => {}, signal: page.signal });
  // The caller must get the same error object, whether or not a message was shown.
  await expect(saved).rejects.toBe(error);
  expect(showSnackBar).toHaveBeenCalledTimes(times);
});
