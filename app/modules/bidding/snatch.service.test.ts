import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { getSnatchProducts } from "./snatch.service";

vi.mock("@/platform/http");

test.each([
  [404, undefined],
  [200, null],
  [200, []],
])("returns ended products when no bidding is running, with the status %i and the data %j", async (status, data) => {
  vi.mocked(send).mockImplementation(async ({ url }) => {
    if (url.endsWith("/ended")) return answer(200, [{ id: 7 }]);
    return answer(status, data);
  });
  const found = await getSnatchProducts(new AbortController().signal);
  expect(found).toMatchObject({ products: [{ id: 7 }], isEnded: true });
});

const answer = (status: number, data: unknown) => ({
  status,
  headers: {},
  text: JSON.stringify({ success: status === 200, data }),
});
