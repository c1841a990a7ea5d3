/*
 * Pins down the bar at the bottom of an order's page for both sides, first for orders and then for
 * top-ups. A bar is turned into a line of text, so that a row of the table can state the main
 * button and what stands beside it together. The action, the fill and the note are not compared.
 */
import { expect, test } from "vitest";
import { TransactionModel, VoucherTopupOrder } from "@/modules/transaction/transaction.model";
import { orderBar, topupBar } from "./orderBar";

const order = (about: object) => TransactionModel({ id: 1, ...about });
/**
 * The product has trading data, so the seller is asked to send the account: "Kirim Credential
 * Akun".
 */
const account = { type: "account_item", productOrders: [order({ tradingData: [{ key: "email" }] })] };
/**
 * The same type without trading data, so the seller only confirms that the item was sent:
 * "Konfirmasi Item Sudah Dikirim".
 */
const item = { type: "account_item", productOrders: [order({})] };

/**
 * A certified order can be cancelled on request only while `requestCancelStatus` is null. The row
 * with "rejected" therefore loses the button, though its status is the same.
 */
const certified = { isOrderCertified: 1 };
// An empty string means no bar at all. The rows for ratings show an order of precedence: a
// complaint is offered only when `isRating` is 0, so status 7 with `isRating: 1` has no bar. The
// value counts as a number or as text, hence the row with "0". In the rows with status 4, a
// booking code turns "Request Pickup" into "Lacak Pesanan" and takes `reject` from the menu.
test.each<[string, string, string, object]>([
  // the case, the buyer's bar, the seller's bar (each: main button + menu or chat beside it), the order
  ["an unpaid order", "Lanjut Bayar", "Chat Pesanan", { statusTransaction: 2 }],
  ["an order whose payment has arrived", "", "Chat Pesanan", { statusTransaction: 2, statusPayment: "PAID" }],
  ["an order that is still open to bids", "", "", { statusTransaction: 3 }],
  [
    "an order that a certified store has to confirm",
    "Batalkan Pesanan",
    "Batalkan Pesanan",
    { statusTransaction: 3, ...certified },
  ],
  [
    "an order whose cancellation a certified store has refused",
    "",
    "",
    { statusTransaction: 3, ...certified, requestCancelStatus: "rejected" },
  ],
  ["an order to ship", "Chat Penjual", "Input Resi + printLabel reject", { statusTransaction: 4 }],
  [
    "an order that a certified store has to ship",
    "Chat Penjual + cancel",
    "Input Resi + printLabel reject",
    { statusTransaction: 4, ...certified },
  ],
  [
    "an order to ship with a booked courier",
    "Chat Penjual",
    "Request Pickup + printLabel inputReceipt reject",
    { statusTransaction: 4, isKiriminAja: 1 },
  ],
  [
    "an order whose pickup is booked",
    "Chat Penjual",
    "Lacak Pesanan + printLabel inputReceipt",
    { statusTransaction: 4, isKiriminAja: 1, bookingCode: "KA-1" },
  ],
  [
    "an order to ship with a same-day courier",
    "Chat Penjual",
    "Request Pickup + printLabel reject",
    { statusTransaction: 4, courierCode: "gosend:instant" },
  ],
  [
    "an order to ship whose courier code has capitals",
    "Chat Penjual",
    "Input Resi + printLabel reject",
    { statusTransaction: 4, courierCode: "GoSend:instant" },
  ],
  [
    "a game account to hand over",
    "Chat Penjual",
    "Kirim Credential Akun + chatBuyer cancelOneSided",
    { statusTransaction: 4, ...account },
  ],
  [
    "a game item to hand over",
    "Chat Penjual",
    "Konfirmasi Item Sudah Dikirim + chatBuyer cancelOneSided",
    { statusTransaction: 4, ...item },
  ],
  ["an order on its way", "Lacak Pesanan + chat", "Lacak Pesanan + chat", { statusTransaction: 5 }],
  [
    "an order that the courier has delivered",
    "Konfirmasi Sampai + chat track complain",
    "Lacak Pesanan + chat",
    { statusTransaction: 5, timeDone: 1 },
  ],
  ["an order that has arrived", "Selesai + chat complain", "Lacak Pesanan + chat", { statusTransaction: 6 }],
  ["a game item that has arrived", "Selesai + chat complain", "Chat Pembeli", { statusTransaction: 6, ...item }],
  [
    "an order with a complaint",
    "Lihat Detail Komplain",
    "Lihat Detail Komplain",
    { statusTransaction: 7, isRating: 0 },
  ],
  ["an order that has a complaint and can be rated", "", "", { statusTransaction: 7, isRating: 1 }],
  ["a finished order that can be rated", "Beri Rating", "Beri Rating", { statusTransaction: 8, isRating: 1 }],
  ["a finished order that can't be rated", "", "", { statusTransaction: 8, isRating: "0" }],
  [
    "a finished order with a complaint",
    "Lihat Detail Komplain",
    "Lihat Detail Komplain",
    { statusTransaction: 8, isRating: 0, complainAction: 1 },
  ],
  ["a cancelled order", "", "", { statusTransaction: 9 }],
])("the page of %s offers the buyer %j and the seller %j", (_, buyer, seller, about) => {
  const bars = [true, false].map((isPurchase) => {
    const bar = orderBar(order(about), isPurchase);
    // Flattens the label, a plus sign and the entries into one list. "Selesai" with the entries
    // `chat` and `complain` becomes "Selesai + chat complain", and "Lacak Pesanan" with "chat"
    // becomes "Lacak Pesanan + chat". Where `beside` is null, `filter` drops it and no plus sign
    // is left; a null bar leaves an empty string.
    return [bar?.label, bar?.beside && ["+", bar.beside]].flat(3).filter(Boolean).join(" ");
  });
  expect(bars).toEqual([buyer, seller]);
});

// A paid top-up has no bar for either side, whereas the seller of a paid order in status 2 keeps
// "Chat Pesanan". The last row shows that a top-up without details counts as pending.
test.each([
  [
    "an unpaid top-up",
    "Lanjut Bayar",
    "Chat Pesanan",
    { order: VoucherTopupOrder({ status: 0 }), statusPayment: "PENDING" },
  ],
  [
    "a top-up whose payment has arrived",
    undefined,
    undefined,
    { order: VoucherTopupOrder({ status: 0 }), statusPayment: "PAID" },
  ],
  ["a top-up in progress", undefined, undefined, { order: VoucherTopupOrder({ status: 1 }) }],
  ["a top-up without details", "Lanjut Bayar", "Chat Pesanan", {}],
])("the page of %s offers the buyer %j and the seller %j", (_, buyer, seller, about) => {
  // `topupBar` returns null where there is nothing to do, and the optional chaining turns that
  // into the undefined that the table expects.
  expect([true, false].map((isPurchase) => topupBar(order(about), isPurchase)?.label)).toEqual([buyer, seller]);
});
