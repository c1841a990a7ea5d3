import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { getPaymentCharges } from "./complaint.service";

vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));

test("reads how a fine can be paid when the response contains no product", async () => {
  const body = { success: true, data: { user: { id: 2 }, payment_method: [] } };
  vi.mocked(send).mockResolvedValueOnce({ status: 200, headers: {}, text: JSON.stringify(body) });
  expect(await getPaymentCharges(3)).toMatchObject({ user: { id: 2 }, payments: [] });
});
