/*
 * Checks which price and fee win when the checkout data lacks one or both. Only the HTTP layer is
 * mocked, so the requests and the parsing of the models run as well.
 */
import { expect, test, vi } from "vitest";
import { send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { getVoucherTopupPreCheckout } from "./topupCheckout.service";

vi.mock("@/platform/http");

test.each([
  [{ price: 11_000, fee: 500 }, 11_000, 500],
  [{ price: 11_000 }, 11_000, 1_000],
  [{ fee: 500 }, 10_000, 500],
  [undefined, 10_000, 1_000],
])(
  "with %j from the checkout, and price 10000 and fee 1000 from the catalogue, returns the price %i and the fee %i",
  async (named, price, fee) => {
    const catalogue = { products: [{ id: 6 }, { id: 7, price: 10_000, fee: 1_000 }] };
    // Without `named` the checkout has no product at all, so the whole product must come from the
    // catalogue.
    const checkout = { product: named && { id: 7, ...named } };
    // Tells the two requests apart by the catalogue's path; any other URL gets the checkout data.
    vi.mocked(send).mockImplementation(async ({ url }) => {
      const data = url.endsWith("/voucher-topup/bola-juara") ? catalogue : checkout;
      return jsonResponse({ success: true, data });
    });
    const chosen = { productId: 7, slug: "bola-juara" };
    const { product } = await getVoucherTopupPreCheckout(chosen, new AbortController().signal);
    expect(product).toMatchObject({ id: 7, price, fee });
  },
);
