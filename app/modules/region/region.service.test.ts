/*
 * Checks, with HTTP mocked, that `getDistricts` answers a null id by itself.
 */
import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { getDistricts } from "./region.service";

vi.mock("@/platform/http");

test("returns no districts for a city without an id", async () => {
  const coblong = { id: 3203, province_id: 9, city_id: 32, name: "Coblong" };
  vi.mocked(send).mockResolvedValue(jsonResponse({ success: true, data: [coblong] }));
  const { signal } = new AbortController();
  expect(await getDistricts(32, signal)).toHaveLength(1);
  // The mock is still set up to return a district, so an empty list cannot come from it.
  expect(await getDistricts(null, signal)).toEqual([]);
});
