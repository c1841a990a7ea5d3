/*
 * Checks which page `openPaymentPage` opens for an order, with which parameters, and that a
 * repeated report to `openOrderPaid` adds no second page. The tests use the app's own route names
 * and look at the navigator's stack instead of rendering anything.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { goToNamedRoute, pushNamedRoute, readLocation, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { TransactionModel } from "@/modules/transaction/transaction.model";
import { routes } from "@/routes";
import { openOrderPaid, openPaymentPage } from "./openPaymentPage";

vi.mock("@/core/settings", () => ({ settings: { paymentUrl: "https://pay.test/" } }));

const Nothing = () => null;
// Each test gets a new navigator, so no stack is carried over. The checkout and the payment page
// on it are what must be gone afterwards.
beforeEach(() => {
  setUpNavigator({ routes: routeTable(routes, () => Nothing, Nothing), leaveApp() {} });
  goToNamedRoute("cart-checkout");
  pushNamedRoute("payment", { total: 1, is_cart: true });
});

/**
 * The flags are expected even when they are false, and as texts, since they are read from a query.
 */
const none = { is_cart: "false", is_from_queue: "false", is_complaint: "false", is_voucher_topup: "false" };
const web = (code: string) => ({ link: `https://pay.test/${code}` });

// Each case gives the order's fields, the options, the page and its parameters. Some cases settle
// which field wins: with both codes present, `ordered: "topup"` takes `xenditInvoiceId` ("baru"),
// while the case without options takes `paymentCode` ("kode"). Likewise, `invoiceId` 3 becomes the
// id for a top-up, but an account item keeps the transaction's 7.
test.each([
  [{ paymentChannel: "BCA_VA" }, {}, "payment-bca", none],
  [{ paymentChannel: "BCA_VA" }, { ordered: "cart" as const }, "payment-bca", { ...none, is_cart: "true" }],
  [{ paymentChannel: "BCA_VA" }, { ordered: "topup" as const }, "payment-bca", { ...none, is_voucher_topup: "true" }],
  [{}, { isPaid: true, ordered: "topup" as const }, "payment-success", { id: "7", type: "topup_and_voucher" }],
  [{ paymentChannel: "BCA_VA", type: "complaint_charge" }, {}, "payment-bca", { ...none, is_complaint: "true" }],
  [
    { paymentChannel: "QRIS", accountNumber: "0002", type: "topup_and_voucher" },
    {},
    "payment-qris",
    { ...none, qr_string_code: "0002", is_voucher_topup: "true" },
  ],
  [{ paymentChannel: "QRIS", paymentCode: "kode" }, {}, "payment-webview", web("kode")],
  [{ paymentChannel: "bca_va", paymentCode: "kode", xenditInvoiceId: "lama" }, {}, "payment-webview", web("kode")],
  [{ xenditInvoiceId: "lama" }, {}, "payment-webview", web("lama")],
  [{ paymentCode: "kode", xenditInvoiceId: "baru" }, { ordered: "topup" as const }, "payment-webview", web("baru")],
  [{ paymentChannel: "MANDIRI" }, { ordered: "product" as const }, "navigation", {}],
  [{ paymentChannel: "MANDIRI" }, { ordered: "complaint" as const }, "center-complaint", {}],
  [{ paymentChannel: "BCA_VA", statusPayment: "PAID" }, {}, "payment-success", { id: "7", type: "product" }],
  [{ type: "account_item", statusPayment: "PAID" }, {}, "payment-success", { id: "7", type: "product" }],
  [
    { invoiceId: 3, type: "topup_and_voucher" },
    { isPaid: true },
    "payment-success",
    { id: "3", type: "topup_and_voucher" },
  ],
  [
    { invoiceId: 3, type: "account_item" },
    { isPaid: true, ordered: "accountItem" as const },
    "payment-success",
    { id: "7", type: "product" },
  ],
])(
  "for an order with %o and the options %o, opens %s and leaves no way back to the checkout",
  (order, about, page, parameters) => {
    openPaymentPage(TransactionModel({ id: 7, ...order }), about);
    // `navigation` is at the bottom of the stack, so it stands alone when it is the target itself.
    // Comparing the whole list also proves that the checkout and payment pages are gone.
    expect(readStack().map(({ name }) => name)).toEqual(page === "navigation" ? [page] : ["navigation", page]);
    const { searchParams } = readLocation(readStack().at(-1)!.place.location);
    // Compares the complete set, so an extra parameter fails the test too.
    expect(Object.fromEntries(searchParams)).toEqual(parameters);
  },
);

// `toBe` compares identity, so replacing the page with an equal one would fail as well. Order 77
// must then give another entry, which shows that an open success page does not block that of a
// different order.
test("opens one success page when the same payment is reported twice", () => {
  openOrderPaid(7, "product");
  const success = readStack().at(-1);
  openOrderPaid(7, "product");
  expect(readStack().at(-1)).toBe(success);
  openOrderPaid(77, "product");
  expect(readStack().at(-1)).not.toBe(success);
});
