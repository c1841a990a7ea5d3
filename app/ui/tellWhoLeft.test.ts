import { expect, test, vi } from "vitest";
import { session } from "@/core/session";
import { showFailure } from "./showFailure";
import { tellWhoLeft } from "./tellWhoLeft";

vi.mock("./showFailure");

test.each([
  ["who is still there is told by his page", { leaves: false, signsOut: false }, 0],
  ["who has left hears of it", { leaves: true, signsOut: false }, 1],
  ["whoever uses the app after him does not", { leaves: true, signsOut: true }, 0],
])("a change fails: %s", async (_, { leaves, signsOut }, times) => {
  vi.mocked(showFailure).mockClear();
  await session.begin("token");
  const page = new AbortController();
  const change = async () => {
    await null; // as any answer, it takes its time
    if (leaves) page.abort();
    if (signsOut) await session.end();
    throw new Error("Offline");
  };
  await expect(tellWhoLeft(change(), page.signal)).rejects.toThrow("Offline");
  expect(showFailure).toHaveBeenCalledTimes(times);
});
