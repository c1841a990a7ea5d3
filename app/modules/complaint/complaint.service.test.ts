import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { getComplaintCharge, getPaymentCharges } from "./complaint.service";

vi.mock("@/platform/http", async (original) => ({ ...(await original<object>()), send: vi.fn() }));
vi.mock("@/core/settings", () => ({ settings: { apiUrl: "https://api.test/v1", apiKey: "kunci" } }));

const answerWith = (status: number, body: object) =>
  vi.mocked(send).mockResolvedValueOnce({ status, headers: {}, text: JSON.stringify(body) });

test.each([
  [200, { success: true, data: null }],
  [404, { success: false, message: "Tidak ada denda." }],
])("returns null for a complaint without a fine when the server responds with %i", async (status, body) => {
  answerWith(status, body);
  expect(await getComplaintCharge(7)).toBeNull();
});

test("reads how a fine can be paid when the response contains no product", async () => {
  answerWith(200, { success: true, data: { user: { id: 2 }, payment_method: [] } });
  expect(await getPaymentCharges(3)).toMatchObject({ user: { id: 2 }, payments: [] });
});
