/*
 * Lets a change fail after its page was left or the session ended, and counts the calls of the
 * mocked `showFailure`. The caller must get the very same error in each case.
 */
import { expect, test, vi } from "vitest";
import { session } from "@/core/session";
import { showFailure } from "./showFailure";
import { tellWhoLeft } from "./tellWhoLeft";

vi.mock("./showFailure");

test.each([
  ["who is still there is told by his page", { leaves: false, signsOut: false }, new Error("Offline"), 0],
  ["who has left hears of it", { leaves: true, signsOut: false }, new Error("Offline"), 1],
  ["whoever uses the app after him does not", { leaves: true, signsOut: true }, new Error("Offline"), 0],
  ["it was given up with its page", { leaves: true, signsOut: false }, new DOMException("", "AbortError"), 0],
])(
  "shows a failed change only to the member who has left its page: %s",
  async (_, { leaves, signsOut }, error, times) => {
    vi.mocked(showFailure).mockClear();
    await session.begin("token");
    const page = new AbortController();
    // `change()` runs up to its first `await` before `tellWhoLeft` is entered. Without that pause
    // the session would begin to end before `tellWhoLeft` has asked for its signal.
    const change = async () => {
      await null; // a response never comes at once
      if (leaves) page.abort();
      if (signsOut) await session.end();
      throw error;
    };
    await expect(tellWhoLeft(change(), page.signal)).rejects.toBe(error);
    expect(showFailure).toHaveBeenCalledTimes(times);
  },
);
