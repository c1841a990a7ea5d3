/*
 * Checks that a member without points gets an empty list and not an error.
 */
import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { getHistoryMembership } from "./membership.service";

vi.mock("@/platform/http");

// Covers both answers for "no points": a 404, and a success whose data is null.
test.each([404, 200])("returns no points when the member has none and the server answers with %i", async (status) => {
  vi.mocked(send).mockResolvedValue(jsonResponse({ success: status === 200, data: null }, status));
  expect(await getHistoryMembership(new AbortController().signal)).toEqual([]);
});
