/*
 * Checks which message the member gets when tracking data or an order's history can't be loaded.
 * Both calls get the same response, because they share the handling of missing data but name it
 * differently.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { messageOf } from "@/core/api";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { getOrderStatus, getTracking } from "./tracking.service";

vi.mock("@/platform/http");

const server = vi.mocked(send);
const { signal } = new AbortController();
// `void` matters: `mockReset` returns the mock, and Vitest would call a function returned from
// `beforeEach` as a cleanup.
beforeEach(() => void server.mockReset());

test.each([
  [
    200,
    { success: false, message: "Invalid waybill" },
    "Data lacak pengiriman tidak ditemukan.",
    "Data tidak ditemukan.",
  ],
  [200, { success: true, data: null }, "Data lacak pengiriman tidak ditemukan.", "Data tidak ditemukan."],
  [404, { message: "Not found" }, "Data lacak pengiriman tidak ditemukan.", "Data tidak ditemukan."],
  [500, { message: "Server sibuk." }, "Server sibuk.", "Server sibuk."],
])(
  "for a response %i with %j, the error for the parcel is: %s, and for the order: %s",
  async (status, body, ofParcel, ofOrder) => {
    server.mockResolvedValue(jsonResponse(body, status));
    // `catch` turns the error into its text. A call that succeeds would yield a record and fail
    // the comparison.
    expect(await getTracking(7, "main", signal).catch(messageOf)).toBe(ofParcel);
    expect(await getOrderStatus(7, signal).catch(messageOf)).toBe(ofOrder);
  },
);
