/*
 * Checks that a product without questions yields an empty list for both forms of the server's
 * answer.
 */
import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { fetchDiscussions } from "./discussion.service";

vi.mock("@/platform/http");

// The 404 is covered by `nullIfGone`, the null data by the list's `or: []`.
test.each([
  [404, { success: false, message: "Belum ada" }],
  [200, { success: true, data: null }],
])("returns an empty list when the server responds with %i before the first question", async (status, body) => {
  vi.mocked(send).mockResolvedValueOnce(jsonResponse(body, status));
  expect(await fetchDiscussions(7, new AbortController().signal)).toEqual([]);
});
