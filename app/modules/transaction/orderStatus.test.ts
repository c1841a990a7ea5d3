/*
 * Checks the texts and tones that orders show on cards and on their own page, and the words that
 * filter the lists. The tables go through each kind of status, including codes that the app
 * doesn't know and missing ones, which count as unpaid.
 */
import { expect, test } from "vitest";
import { cardStatusLabel, orderStatusLine, purchaseStatuses, saleStatuses, statusFilterText } from "./orderStatus";
import { TransactionModel } from "./transaction.model";

/**
 * Used with two statuses below, because a booking changes the text only while the order waits for
 * delivery.
 */
const booked = { bookingCode: "KA-1" };
test.each<[object, string, string?]>([
  // the order, its status on the card, and its status on the order's page if that differs
  [{ statusTransaction: 2 }, "Menunggu Pembayaran running"],
  [{ statusTransaction: 3 }, "Proses Tikung running"],
  [{ statusTransaction: 3, isOrderCertified: 1 }, "Menunggu Konfirmasi Seller running"],
  [{ statusTransaction: 4 }, "Menunggu Dikirim running"],
  [{ statusTransaction: 4, ...booked }, "Request Pickup  running", "Request Pickup asked"],
  [{ statusTransaction: 4, requestCancelStatus: "pending" }, "Menunggu Dikirim running", "Diproses asked"],
  [{ statusTransaction: 5, ...booked }, "Dalam Pengiriman running"],
  [{ statusTransaction: 6 }, "Pesanan Sampai running"],
  [{ statusTransaction: 7 }, "Pesanan Dikomplain ended"],
  [{ statusTransaction: 8 }, "Pesanan Selesai done"],
  [{ statusTransaction: 9 }, "Pesanan Dibatalkan ended"],
  [{ statusTransaction: 12 }, "Menunggu Pembayaran running"],
  [{}, "Menunggu Pembayaran running"],
])("shows the status of an order with %o on its card (%j) and on its page", (order, card, page = card) => {
  // Both functions get the same order, so a row without a third text demands that card and page
  // agree. The card's pickup label ends in a space, hence the two spaces before "running" in that
  // row.
  const shown = [cardStatusLabel, orderStatusLine].map((of) => of(TransactionModel({ id: 1, ...order })));
  expect(shown.map(({ label, tone }) => `${label} ${tone}`)).toEqual([card, page]);
});

// Codes are positions in the list of top-up statuses. 7 lies beyond its end and null counts as 0,
// so both show the unpaid label.
test.each([
  [0, "Menunggu Pembayaran"],
  [1, "Pesanan Diproses"],
  [2, "Pesanan Selesai"],
  [3, "Pesanan Dibatalkan"],
  [4, "Pesanan Dikembalikan"],
  [7, "Menunggu Pembayaran"],
  [null, "Menunggu Pembayaran"],
])("the card of a top-up with status %o in its product line shows %j", (status, label) => {
  const productOrders = [TransactionModel({ id: 2, status })];
  // Status 8 would show "Pesanan Selesai" for other orders. The differing labels prove that the
  // card reads the product line instead.
  const order = TransactionModel({ id: 1, type: "topup_and_voucher", statusTransaction: 8, productOrders });
  expect(cardStatusLabel(order).label).toBe(label);
});

test("offers sellers the same filters as buyers, except the filter for unpaid orders", () => {
  const texts = "all waiting process send arrived completed declined complained";
  expect(purchaseStatuses.map(statusFilterText).join(" ")).toBe(texts);
  // The space is removed together with the word, so that the remaining words stay separated by one
  // space.
  expect(saleStatuses.map(statusFilterText).join(" ")).toBe(texts.replace("waiting ", ""));
});
