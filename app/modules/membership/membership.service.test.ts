import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { getHistoryMembership } from "./membership.service";

vi.mock("@/platform/http");

test.each([404, 200])("returns no points when the member has none and the server answers with %i", async (status) => {
  const text = JSON.stringify({ success: status === 200, data: null });
  vi.mocked(send).mockResolvedValue({ status, headers: {}, text });
  expect(await getHistoryMembership(new AbortController().signal)).toEqual([]);
});
