/*
 * Checks that `getSnatchProducts` turns to the ended products whether the server answers the
 * request for running ones with a 404, null or an empty list.
 */
import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { getSnatchProducts } from "./snatch.service";

vi.mock("@/platform/http");

test.each([
  [404, undefined],
  [200, null],
  [200, []],
])("returns ended products when no bidding is running, with the status %i and the data %j", async (status, data) => {
  vi.mocked(send).mockImplementation(async ({ url }) => {
    // Only this address yields product 7, so finding it proves that the second request was made.
    if (url.endsWith("/ended")) return jsonResponse({ success: true, data: [{ id: 7 }] });
    return jsonResponse({ success: status === 200, data }, status);
  });
  const found = await getSnatchProducts(new AbortController().signal);
  expect(found).toMatchObject({ products: [{ id: 7 }], isEnded: true });
});
