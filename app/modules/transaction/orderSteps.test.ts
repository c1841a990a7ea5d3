/*
 * Runs tables of orders through `cardStep`, `orderBar`, `topupBar` and `pickupService`, and
 * compares the button texts or the pickup service with the expected ones. A row names only the
 * fields that decide its case, and `order` turns them into a `TransactionModel`. For the buttons,
 * each order is asked about twice, first as the buyer's and then as the seller's, so the two
 * expected texts have to stand in that order. The card and the page have tables of their own
 * because the same order can offer different buttons there: with status 3 and `isOrderCertified:
 * 1`, the page has "Batalkan Pesanan".
 */
import { expect, test } from "vitest";
import { cardStep } from "./cardStep";
import { pickupService } from "./courierKind";
import { orderBar, topupBar } from "./orderBar";
import { TransactionModel, VoucherTopupOrder } from "./transaction.model";

/**
 * `about` is spread after the id, so a row may also replace the id. What a row leaves out is up to
 * the model.
 */
const order = (about: object) => TransactionModel({ id: 1, ...about });
/**
 * Has one field of login data, with a key but no value yet. That is enough for the page with
 * status 4 to offer the seller "Kirim Credential Akun".
 */
const account = { type: "account_item", productOrders: [order({ tradingData: [{ key: "email" }] })] };
/**
 * Differs from `account` only in its product, which has no `tradingData`. The seller then has
 * nothing to fill in and gets "Konfirmasi Item Sudah Dikirim" instead.
 */
const item = { type: "account_item", productOrders: [order({})] };

// Neighbouring rows mostly differ in one field, which shows what tips the decision. With status
// 12, `statusPayment: "PAID"` takes "Bayar" away from the buyer. With status 4, `isKiriminAja: 1`
// gives the seller "Request Pickup", a `bookingCode` turns that into "Lacak Pesanan", and an
// account order stays at "Lihat Detail" in spite of `isKiriminAja`.
test.each<[object, string, string]>([
  // the order, then the button on its card for the buyer and for the seller
  [{ statusTransaction: 2 }, "Bayar", "Lihat Detail"],
  [{ statusTransaction: 12 }, "Bayar", "Lihat Detail"],
  [{ statusTransaction: 12, statusPayment: "PAID" }, "Lihat Detail", "Lihat Detail"],
  [{ statusTransaction: 3 }, "Lihat Detail", "Lihat Detail"],
  [{ statusTransaction: 4, courierCode: "lintas:reg" }, "Lihat Detail", "Input Resi"],
  [{ statusTransaction: 4, courierCode: "GoSend:instant" }, "Lihat Detail", "Request Pickup"],
  [{ statusTransaction: 4, isKiriminAja: 1 }, "Lihat Detail", "Request Pickup"],
  [{ statusTransaction: 4, isKiriminAja: 1, bookingCode: "KA-1" }, "Lihat Detail", "Lacak Pesanan"],
  [{ statusTransaction: 4, ...account, isKiriminAja: 1 }, "Lihat Detail", "Lihat Detail"],
  [{ statusTransaction: 6 }, "Selesaikan", "Lihat Detail"],
  [{ statusTransaction: 8 }, "Lihat Detail", "Lihat Detail"],
  [{ type: "topup_and_voucher", productOrders: [order({ status: 0 })] }, "Bayar", "Bayar"],
  [{ type: "topup_and_voucher", productOrders: [], statusPayment: "PAID" }, "Lihat Detail", "Lihat Detail"],
  [{ type: "topup_and_voucher", productOrders: [order({ status: 1 })] }, "Lihat Detail", "Lihat Detail"],
])("the card of an order with %o offers the buyer %j and the seller %j", (about, buyer, seller) => {
  expect([true, false].map((isPurchase) => cardStep(order(about), isPurchase).label)).toEqual([buyer, seller]);
});

/**
 * Spread into rows of the next table: it adds the cancellation for both sides with status 3, but
 * for the buyer alone with status 4.
 */
const certified = { isOrderCertified: 1 };
// An empty text means that the page offers nothing. The names after the "+" are compared in their
// order too, so moving a button beside the main one fails a row. With status 8, a numeric
// `isRating` of 1 gives "Beri Rating", while the text "0" gives no bar.
test.each<[object, string, string]>([
  // the order, then the bar on its page for the buyer and for the seller: the main button + what is beside it
  [{ statusTransaction: 2 }, "Lanjut Bayar", "Chat Pesanan"],
  [{ statusTransaction: 2, statusPayment: "PAID" }, "", "Chat Pesanan"],
  [{ statusTransaction: 3 }, "", ""],
  [{ statusTransaction: 3, ...certified }, "Batalkan Pesanan", "Batalkan Pesanan"],
  [{ statusTransaction: 3, ...certified, requestCancelStatus: "rejected" }, "", ""],
  [{ statusTransaction: 4 }, "Chat Penjual", "Input Resi + printLabel reject"],
  [{ statusTransaction: 4, ...certified }, "Chat Penjual + cancel", "Input Resi + printLabel reject"],
  [{ statusTransaction: 4, isKiriminAja: 1 }, "Chat Penjual", "Request Pickup + printLabel inputReceipt reject"],
  [
    { statusTransaction: 4, isKiriminAja: 1, bookingCode: "KA-1" },
    "Chat Penjual",
    "Lacak Pesanan + printLabel inputReceipt",
  ],
  [{ statusTransaction: 4, courierCode: "gosend:instant" }, "Chat Penjual", "Request Pickup + printLabel reject"],
  [{ statusTransaction: 4, courierCode: "GoSend:instant" }, "Chat Penjual", "Input Resi + printLabel reject"],
  [{ statusTransaction: 4, ...account }, "Chat Penjual", "Kirim Credential Akun + chatBuyer cancelOneSided"],
  [{ statusTransaction: 4, ...item }, "Chat Penjual", "Konfirmasi Item Sudah Dikirim + chatBuyer cancelOneSided"],
  [{ statusTransaction: 5 }, "Lacak Pesanan + chat", "Lacak Pesanan + chat"],
  [{ statusTransaction: 5, timeDone: 1 }, "Konfirmasi Sampai + chat track complain", "Lacak Pesanan + chat"],
  [{ statusTransaction: 6 }, "Selesai + chat complain", "Lacak Pesanan + chat"],
  [{ statusTransaction: 6, ...item }, "Selesai + chat complain", "Chat Pembeli"],
  [{ statusTransaction: 7, isRating: 0 }, "Lihat Detail Komplain", "Lihat Detail Komplain"],
  [{ statusTransaction: 7, isRating: 1 }, "", ""],
  [{ statusTransaction: 8, isRating: 1 }, "Beri Rating", "Beri Rating"],
  [{ statusTransaction: 8, isRating: "0" }, "", ""],
  [{ statusTransaction: 8, isRating: 0, complainAction: 1 }, "Lihat Detail Komplain", "Lihat Detail Komplain"],
  [{ statusTransaction: 9 }, "", ""],
])("the page of an order with %o offers the buyer %j and the seller %j", (about, buyer, seller) => {
  const bars = [true, false].map((isPurchase) => {
    const bar = orderBar(order(about), isPurchase);
    // Writes a bar as one text: the label "Input Resi" with `printLabel` and `reject` beside it
    // becomes "Input Resi + printLabel reject". Without a bar, both entries are undefined, the
    // filter drops them and "" remains. An empty array in `beside` would still leave a "+",
    // because an array is truthy.
    return [bar?.label, bar?.beside && ["+", bar.beside]].flat(3).filter(Boolean).join(" ");
  });
  expect(bars).toEqual([buyer, seller]);
});

// The status of a top-up is in its nested `order`. Status 0 still offers the payment unless
// `statusPayment` is "PAID", and so does a top-up without any `order`. Undefined stands for a page
// without a bar.
test.each([
  [{ order: VoucherTopupOrder({ status: 0 }), statusPayment: "PENDING" }, "Lanjut Bayar", "Chat Pesanan"],
  [{ order: VoucherTopupOrder({ status: 0 }), statusPayment: "PAID" }, undefined, undefined],
  [{ order: VoucherTopupOrder({ status: 1 }) }, undefined, undefined],
  [{}, "Lanjut Bayar", "Chat Pesanan"],
])("the page of a top-up with %o offers the buyer %j and the seller %j", (about, buyer, seller) => {
  expect([true, false].map((isPurchase) => topupBar(order(about), isPurchase)?.label)).toEqual([buyer, seller]);
});

// `isKiriminAja` goes before the courier's own service: "deliveree:van" alone would point to the
// truck, but here the result is "booked". Once there is a `bookingCode`, nothing is left to
// request. `requestPickup` picks its path by this result, and throws an error for null without
// calling the server.
test.each([
  [{ courierCode: "lintas:reg" }, null],
  [{ courierCode: "Deliveree" }, "freight"],
  [{ courierCode: "gosend:instant" }, "sameDay"],
  [{ courierCode: "deliveree:van", isKiriminAja: 1 }, "booked"],
  [{ courierCode: "lintas:reg", isKiriminAja: 1 }, "booked"],
  [{ courierCode: "lintas:reg", isKiriminAja: 1, bookingCode: "KA-1" }, null],
  [{}, null],
])("the pickup of a parcel with %o is requested from: %s", (about, service) => {
  expect(pickupService(order(about))).toBe(service);
});
