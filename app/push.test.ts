/*
 * Passes push messages to the handlers that setUpPush registers, and checks which page the
 * navigator then shows. `onForeground` stands for a message that arrives while the app is open,
 * and `onTap` for a tap on its notification. The platform's messaging and notifications are
 * mocked, while the navigator, the session and the app's routes are the real ones. Each test
 * starts signed in, on the page "whats-new", so that a page opened by a message can be told from
 * staying put.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { goToNamedRoute, pushNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { onNews } from "@/core/news";
import { routeTable } from "@/core/route";
import { session } from "@/core/session";
import { showLocalNotification } from "@/platform/localNotifications";
import { initFirebaseMessaging, type PushHandlers } from "@/platform/push";
import { routes } from "@/routes";
import { setUpPush } from "./push";

vi.mock("@/platform/push", () => ({
  initNotifications: vi.fn(async () => {}),
  initFirebaseMessaging: vi.fn(async () => {}),
}));
vi.mock("@/platform/localNotifications", () => ({
  onLocalNotificationTap: vi.fn(),
  showLocalNotification: vi.fn(async () => {}),
  clearNotifications: vi.fn(async () => {}),
}));

/**
 * Set once for all tests. The handlers must be read here, before the first beforeEach clears the
 * mock's recorded calls.
 */
let handlers: PushHandlers;
beforeAll(async () => {
  await setUpPush();
  handlers = vi.mocked(initFirebaseMessaging).mock.calls[0]![0];
});

/**
 * Every route gets this empty page, because the tests look only at the navigator's stack and not
 * at what is drawn.
 */
const nothing = () => null;
beforeEach(async () => {
  vi.clearAllMocks();
  // Needed before each test, because the test for guests ends the session.
  await session.begin("token");
  setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp() {} });
  goToNamedRoute("whats-new");
});

/**
 * The ids are partly numbers and partly strings, and the expected addresses below contain them:
 * invoice 5 becomes `transaction_id=5` or `id=5`, and product "7" becomes `product_id=7`.
 */
const payload = { invoice_id: 5, role: "buyer", type: "product", product_id: "7", store_id: 3 };
/**
 * The fields are JSON text inside `data.data`, so the handlers have to parse them.
 */
const message = (category: string) => ({
  data: { data: JSON.stringify({ ...payload, category }) },
  title: "Velunda",
  body: "Halo",
});
/**
 * The address of the topmost page, with its parameters.
 */
const shown = () => readStack().at(-1)?.place.location;

const here = "/whats-new";
const purchases = "/transaction/purchase-transaction";
const order = "/transaction?transaction_id=5&is_purchase=true";
const chat = "/transaction/chat-certified-seller?store_id=3";
// Where the third column equals the second, the page opens without a tap, as for payments.
// Elsewhere the message only causes a notification, and the user stays on "whats-new".
test.each([
  // category, page after a tap, page without a tap
  ["complaint_detail", "/transaction/center-complaint", here],
  ["recomplain_approve", "/transaction/center-complaint", here],
  ["complaint_loader", "/transaction/center-complaint", here],
  ["order_chats", "/transaction/chat-seller?id_invoice_toko=5&is_buyer=true", here],
  ["status_transaction", purchases, here],
  ["gosend_notification", purchases, here],
  ["deliveree_notification", purchases, here],
  ["kiriminaja_notification", purchases, here],
  ["new_order_seller", "/transaction/sale-transaction", here],
  ["callback_payment_xendit", "/payment-success?id=5&type=product", "/payment-success?id=5&type=product"],
  ["callback_payment_bca_va", "/payment-success?id=5&type=product", "/payment-success?id=5&type=product"],
  [
    "new_payment_charge_seller",
    "/payment-success-charge?transaction_id=5&is_paid=true",
    "/payment-success-charge?transaction_id=5&is_paid=true",
  ],
  ["cancel_payment_charge_seller", "/transaction/center-complaint", "/transaction/center-complaint"],
  ["status_negotiation", here, here],
  ["product_discussion", "/discussion/center-discussion", here],
  ["consign_status", "/status-product", here],
  ["product_live", "/list-product", here],
  ["snatch_bidder_expired", "/queue", here],
  ["snatch_waiting_list", "/queue", here],
  ["snatch_winner", "/queue", here],
  ["snatch", "/product?product_id=7", here],
  ["index_feeds", "/", here],
  ["consign_chat", "/admin-chat", here],
  ["os_chat", chat, here],
  ["os_chat_delete", chat, here],
  ["confirm_order", order, here],
  ["order_cancelled", order, here],
  ["something_new", "/", here],
])("after a tap on the message %s the app shows %s, and without a tap %s", (category, tapped, byItself) => {
  handlers.onForeground(message(category));
  expect(shown()).toBe(byItself);
  expect(showLocalNotification).toHaveBeenCalledOnce();
  // Goes back to the start, so that the tap is judged on its own and not by the page that the
  // message may have opened by itself.
  goToNamedRoute("whats-new");
  handlers.onTap(message(category));
  expect(shown()).toBe(tapped);
  // A tap that leads to "/" must leave no "whats-new" in the stack. After other taps, that page
  // must still be there.
  const leadsHome = tapped === "/";
  expect(readStack().some(({ name }) => name === "whats-new")).toBe(!leadsHome);

  // A second tap on the same message must not stack the same page twice.
  const { length } = readStack();
  handlers.onTap(message(category));
  expect(readStack()).toHaveLength(length);
});

// Each page is opened with the ids of `payload`, 5 or 7, so it already shows the message's
// subject. Without that match, a tap on "complaint_detail", for example, would lead to the list of
// complaints, as in the table above.
test.each([
  ["status_transaction", () => pushNamedRoute("transaction", { transaction_id: 5, is_purchase: true })],
  ["complaint_detail", () => pushNamedRoute("complaint", { id_invoice_toko: 5 })],
  ["consign_status", () => pushNamedRoute("response-consign", { product_id: 7 })],
  ["product_discussion", () => pushNamedRoute("discussion", { product_id: 7 })],
])("a tap on the message %s opens no page if its subject is already shown, but announces news", (category, open) => {
  open();
  const page = shown();
  const renew = vi.fn();
  const stop = onNews(renew);
  handlers.onTap(message(category));
  // Unsubscribes before the checks, so that a failed one leaves no listener behind for later
  // tests.
  stop();
  expect(shown()).toBe(page);
  expect(renew).toHaveBeenCalled();
});

// The second type would add another `id` and a fragment to the address if it were not encoded. The
// third is an object that can't be turned into a string, since its `toString` is a number. The
// fourth vanishes in JSON.stringify, so the message has no type at all. The last two fall back to
// "product".
test.each([
  ["voucher_topup", "voucher_topup"],
  ["product&id=6#/../auth", "product%26id%3D6%23%2F..%2Fauth"],
  [{ toString: 1, valueOf: 1 }, "product"],
  [undefined, "product"],
])(
  "for the payment type %j in a message, opens the success page with only the invoice's id and the type %s",
  (type, asked) => {
    const paid = { category: "callback_payment_xendit", invoice_id: 5, type };
    handlers.onForeground({ data: { data: JSON.stringify(paid) } });
    expect(shown()).toBe(`/payment-success?id=5&type=${asked}`);
  },
);

// Without an invoice's id, the address has no `transaction_id` at all, rather than an empty or
// undefined one.
test("reports a paid fine even if the message does not name the order", () => {
  handlers.onForeground({ data: { data: JSON.stringify({ category: "new_payment_charge_seller" }) } });
  expect(shown()).toBe("/payment-success-charge?is_paid=true");
});

test("shows a guest only the messages for everybody, not those about orders, chats and payments", async () => {
  await session.end();
  for (const category of ["callback_payment_xendit", "order_chats", "os_chat", "status_transaction", "consign_chat"]) {
    handlers.onForeground(message(category));
  }
  expect(shown()).toBe(here);
  expect(showLocalNotification).not.toHaveBeenCalled();
  // Shows that guests do get notifications, so the silence before is due to the categories.
  handlers.onForeground(message("index_feeds"));
  expect(showLocalNotification).toHaveBeenCalledOnce();
});

test("opens the success page for the same payment only once by itself, but again after a tap", () => {
  const paid = message("callback_payment_xendit");
  handlers.onForeground(paid);
  // Covers the success page, so that a second automatic opening would be noticed as a change of
  // the topmost page.
  pushNamedRoute("whats-new");
  handlers.onForeground(paid);
  expect(shown()).toBe(here);
  handlers.onTap(paid);
  expect(shown()).toBe("/payment-success?id=5&type=product");
});
