/*
 * Checks how a sender that starts with an earlier try to look for behaves when the session changes
 * or expires during that search.
 */
import { expect, test, vi } from "vitest";
import { ApiError, ApiResponse } from "./api";
import { IdempotentSender } from "./idempotentSender";
import { session } from "./session";

test("sends nothing for another member who signs in while the sender looks for an earlier try", async () => {
  await session.begin("first member");
  // Both `contents` are undefined and thus equal, so `send` keeps this search and runs it before
  // `request`.
  const sender = new IdempotentSender<string>(async () => {
    await session.begin("second member");
    return undefined;
  });
  const request = vi.fn(async () => "sent");
  await expect(sender.send(request, async () => undefined)).rejects.toMatchObject({ name: "AbortError" });
  expect(request).not.toHaveBeenCalled();
});

test("reports an expired session, not a lost connection, if the session expires before the second try", async () => {
  const expired = new ApiError(new ApiResponse(401, '{"message":"(ETA-401)"}'));
  // An error that needs a sign-in passes through unchanged.
  const sender = new IdempotentSender<string>(() => Promise.reject(expired));
  await expect(sender.findEarlier()).rejects.toBe(expired);
});
