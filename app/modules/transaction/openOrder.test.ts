/*
 * Calls the functions that open pages for an order and reads the top of the page stack to see
 * where each one led. The navigator runs with the app's own routes and is set up again before each
 * test, so that no test builds on the pages of another. `order` makes the input and `opened` reads
 * the result as a plain location. Only `getOrder` is replaced, which lets a test decide what the
 * server now says about an order.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { goToNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { StoreDetailModel } from "@/modules/product/store.model";
import { routes } from "@/routes";
import {
  openCounterpartRatings,
  openInvoice,
  openOrderChat,
  openOrderFromCard,
  openTracking,
  orderFromPreviousPage,
} from "./openOrder";
import { TransactionModel, UserOnTransaction } from "./transaction.model";
import { getOrder } from "./transaction.service";

// Keeps the rest of the module, because `openOrder.ts` also takes `orderNumber` from it, and the
// expected locations depend on its result.
vi.mock("./transaction.service", async (original) => ({ ...(await original<object>()), getOrder: vi.fn() }));

const Nothing = () => null;
beforeEach(() => {
  setUpNavigator({ routes: routeTable(routes, () => Nothing, Nothing), leaveApp() {} });
  goToNamedRoute("navigation");
});
/**
 * The two ids differ so that a location shows which one was used: 10 comes from `orderNumber`, 20
 * is the order's own id.
 */
const order = (about: object) => TransactionModel({ id: 20, idInvoiceToko: 10, ...about });
/**
 * Decoded so that the expected locations can contain a value such as D/7 with its slash.
 */
const opened = () => decodeURIComponent(readStack().at(-1)!.place.location);

const line = TransactionModel({ id: 1, productId: 321 });
// Status 3 is the one that counts as `waitConfirmation`. For a certified order in that status, the
// card leads to the order and only the button to the product. A top-up is found by 10 from the
// card, but by its own id 20 from the button.
test.each([
  [{}, "card", "/transaction?transaction_id=10&is_purchase=true"],
  [{ statusTransaction: 3 }, "card", "/product?product_id=321"],
  [{ statusTransaction: 3, isOrderCertified: 1 }, "card", "/transaction?transaction_id=10&is_purchase=true"],
  [{ statusTransaction: 3, isOrderCertified: 1 }, "button", "/product?product_id=321"],
  [
    { type: "topup_and_voucher" },
    "card",
    "/voucher-topup-transaction?transaction_id=10&is_purchase=true&type=voucher_topup",
  ],
  [
    { type: "topup_and_voucher" },
    "button",
    "/voucher-topup-transaction?transaction_id=20&is_purchase=true&type=voucher_topup",
  ],
] as const)("on the card of an order with %o, a tap on the %s opens %s", (about, by, page) => {
  openOrderFromCard(order({ productOrders: [line], ...about }), { isPurchase: true, by });
  expect(opened()).toBe(page);
});

// The first two rows are decided by the courier's name alone, in any case of letters. A `booked`
// parcel leads to the booking code while the status is 4, and from status 5 to the tracking by
// airway bill.
test.each([
  [{ courierCode: "GoSend" }, "/transaction/same-day-tracking?transaction_id=10"],
  [
    { courierCode: "deliveree", receiptNumber: "D/7" },
    "/transaction/freight-tracking?transaction_id=10&receipt_number=D/7",
  ],
  [{ isKiriminAja: 1, statusTransaction: 4 }, "/transaction/detail-booking-code?transaction_id=10"],
  [{ isKiriminAja: 1, statusTransaction: 5 }, "/transaction/order-tracking?transaction_id=10&parcel=main"],
  [{}, "/transaction/order-tracking?transaction_id=10&parcel=main"],
])("tracking an order with %o opens %s for the seller", (about, page) => {
  openTracking(order(about), { isPurchase: false });
  expect(opened()).toBe(page);
});

/**
 * The chat with the store needs both: an order that counts as certified and a store with an id.
 */
const certified = { isOrderCertified: 1, store: StoreDetailModel({ id: 4 }) };
const [ofOrder, ofStore] = [
  "chat-seller?id_invoice_toko=10&is_buyer=true",
  "chat-certified-seller?store_id=4&id_invoice_toko=10",
];
test.each([
  ["a sent order", "header", ofOrder, { statusTransaction: 5 }],
  ["a certified store's sent order", "header", ofStore, { statusTransaction: 5, ...certified }],
  ["a certified store's sent order", "menu", ofStore, { statusTransaction: 5, ...certified }],
  ["a certified store's sent order", "bar", ofOrder, { statusTransaction: 5, ...certified }],
  ["a game account", "bar", ofOrder, { statusTransaction: 4, type: "account_item" }],
] as const)("for %s, the buyer's chat button in the %s opens %s", (_, from, page, about) => {
  // There is no need to wait for the promise: none of these orders counts as unsent, so the page
  // is pushed before the function reaches an `await`.
  void openOrderChat(order(about), true, from);
  expect(opened()).toBe(`/transaction/${page}`);
});

// With status 5, the order from the page is passed on as it is. With status 4, it counts as
// unsent, so the order that `getOrder` returns must take its place.
test.each([5, 4])(
  "passes the current order to the chat with a certified store when the page shows the status %i",
  async (status) => {
    const sent = order({ statusTransaction: 5, ...certified });
    vi.mocked(getOrder).mockResolvedValue(sent);
    await openOrderChat(order({ statusTransaction: status, ...certified }), true, "menu");
    expect(orderFromPreviousPage(readStack().at(-1)!)).toEqual(sent);
  },
);

test("opens the chat about the order for the seller of a certified store", () => {
  void openOrderChat(order({ statusTransaction: 5, ...certified }), false, "header");
  expect(opened()).toBe("/transaction/chat-seller?id_invoice_toko=10&is_buyer=false");
});

test("leads the seller to the buyer's ratings, and the buyer to the certified store's ratings", () => {
  // Has both a store and a buyer, so that `isPurchase` alone decides whose ratings open.
  const sale = order({ store: StoreDetailModel({ id: 4, isCertified: 1 }), buyer: UserOnTransaction({ id: 9 }) });
  openCounterpartRatings(sale, { isPurchase: false });
  expect(opened()).toBe("/rating-user-view?user_id=9&is_purchase=false");
  openCounterpartRatings(sale, { isPurchase: true });
  expect(opened()).toBe("/rating-store-view?store_id=4");
});

// The page's order has status 4 in both rows, so the fetched status decides: 4 again gives the
// message that chat can't be used yet, 5 opens the chat.
test.each([
  [4, "sheet"],
  [5, "page"],
])("if an order was unsent and now has the status %i, the chat button opens a %s", async (statusTransaction, kind) => {
  vi.mocked(getOrder).mockResolvedValue(order({ statusTransaction }));
  await openOrderChat(order({ statusTransaction: 4 }), true);
  expect(readStack().at(-1)?.kind).toBe(kind);
});

test("opens the seller's own invoice for the seller", () => {
  // Both numbers are set, so that the location shows which of the two was taken.
  const invoices = order({ invoiceNumber: "INV/1", invoiceToko: "INV/1/T4" });
  openInvoice(invoices, { isPurchase: false });
  expect(opened()).toBe("/transaction/order-document?kind=invoice&number=INV/1/T4");
});
