/*
 * Checks what the cart requests send and how their responses are read, by queuing one response for
 * each call of the mocked `send`.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { UnknownOutcomeError } from "@/core/api";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { getCarts, processOrder } from "./cart.service";

vi.mock("@/platform/http");

const server = vi.mocked(send);
const answer = (body: object) => server.mockResolvedValueOnce(jsonResponse(body));
// Also drops responses that a test left in the queue.
beforeEach(() => void server.mockReset());

test("returns the cart even if some of its values can't be read", async () => {
  const line = { id: 7, cart_id: 12, price: "15000", stock: 3, name: null, is_wishlist: "ya" };
  // An unreadable optional value becomes null, but an entry without a required id is left out: the
  // product without `cart_id`, the "?" and the second store.
  answer({ success: true, data: [{ id: 1, name: 5, product: [line, { id: 8 }, "?"] }, { id: "?" }] });
  const carts = await getCarts(new AbortController().signal);
  expect(carts).toMatchObject([{ id: 1, name: null, products: [{ id: 7, price: 15_000, isWishList: null }] }]);
});

const order = {
  addressId: 5,
  parcels: [
    { cartIds: [12, 13], courierCode: "jne: reg", isWoodPackage: true, isInsurance: false },
    { cartIds: [20], courierCode: "gosend", isWoodPackage: false, isInsurance: true },
  ],
  paymentMethod: "BCA_VA",
  isUsingBalance: true,
};

test("lists the couriers and options of an order in the same sequence as its stores", async () => {
  answer({ success: true, data: { id: 3, discount: "?" } });
  expect((await processOrder(order)).id).toBe(3);
  // Position links the lists: the first courier, crate and insurance value belong to the first
  // parcel. The space in "jne: reg" is removed.
  expect(Object.fromEntries(new URLSearchParams(String(server.mock.lastCall?.[0].body)))).toEqual({
    address: "5",
    cart_ids: "12,13,20",
    courier_code: "jne:reg,gosend",
    payment_method: "BCA_VA",
    is_wood_packing: "1,0",
    is_insurance: "0,1",
    is_using_balance: "1",
  });
});

test("throws the server's message after a refusal, and an unknown outcome if the response contains no order", async () => {
  answer({ success: false, message: "Stok habis." });
  await expect(processOrder(order)).rejects.toThrow("Stok habis.");
  // The server reports success here, so the order may exist although it can't be read; a plain
  // failure would be misleading.
  answer({ success: true, data: null });
  await expect(processOrder(order)).rejects.toBeInstanceOf(UnknownOutcomeError);
});
