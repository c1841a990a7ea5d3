/*
 * Checks that `getComplaintCharge` returns null when there is no fine, whether the server reports
 * success with null data or answers 404; the HTTP layer is mocked.
 */
import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { getComplaintCharge } from "./complaintCharge";

vi.mock("@/platform/http");

test.each([
  [200, { success: true, data: null }],
  [404, { success: false, message: "Tidak ada denda." }],
])("returns null for a complaint without a fine when the server responds with %i", async (status, body) => {
  vi.mocked(send).mockResolvedValueOnce(jsonResponse(body, status));
  expect(await getComplaintCharge(7)).toBeNull();
});
