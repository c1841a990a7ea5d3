/*
 * Checks that `noticeOfOrderedTurn` returns its message only if the unpaid order contains the
 * product asked for, and that it survives one network error. Only the HTTP module is mocked, so
 * the request passes through the modules above it.
 */
import { expect, test, vi } from "vitest";
import { NetworkError, send } from "@/platform/http";
import { jsonResponse } from "@/platform/httpForTests";
import { noticeOfOrderedTurn } from "./unpaidTurn";

vi.mock("@/platform/http");

test.each([
  ["finds", 7, "Barang ini sudah kamu pesan. Selesaikan pembayarannya ya."],
  ["doesn't find", 8, ""],
])(
  "%s an unpaid order for product 7 if the order contains product %i, also after a lost request",
  async (_, id, text) => {
    const order = { id: 1, type: "product", product_orders: [{ id: 1, product_id: id }] };
    const page = { success: true, data: { current_page: 1, last_page: 1, data: [order] } };
    // The reset drops what the previous row left behind. The first call then fails and the second
    // gets the page.
    vi.mocked(send).mockReset().mockRejectedValueOnce(new NetworkError());
    vi.mocked(send).mockResolvedValueOnce(jsonResponse(page));
    expect(await noticeOfOrderedTurn(7, new AbortController().signal)).toBe(text);
  },
);
