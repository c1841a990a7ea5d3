/*
 * Feeds prepared responses through the mocked `send` to check how requests about a fine treat
 * incomplete data.
 */
import { expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { getPaymentCharges, payComplaintCharge } from "./complaint.service";

vi.mock("@/platform/http");

test("reads how a fine can be paid when the response contains no product", async () => {
  // `user` and `payment_method` are required by the model, so even an empty list has to be
  // present; `product` may be absent.
  const body = { success: true, data: { user: { id: 2 }, payment_method: [] } };
  vi.mocked(send).mockResolvedValueOnce(jsonResponse(body));
  expect(await getPaymentCharges(3)).toMatchObject({ user: { id: 2 }, payments: [] });
});

test("doesn't call the payment of a fine failed when the response contains no fine", async () => {
  // The request was accepted, so the fine may be paid already; a plain failure would invite a
  // second payment.
  vi.mocked(send).mockResolvedValueOnce(jsonResponse({ success: true, data: null }));
  const payment = { paymentMethod: "BALANCE", isUsingBalance: true, addressId: null };
  await expect(payComplaintCharge(3, payment)).rejects.toThrow(UnknownOutcomeError);
});
