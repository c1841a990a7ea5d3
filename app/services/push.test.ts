/*
 * Hands push messages to the handlers that `setUpPush` registers and reads the top of the
 * navigator's stack to see where they lead. The platform is mocked, while the routes, the
 * navigator and the tables by category are the app's own. The large table sends each category
 * twice, once as it arrives in the open app and once as a tap.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { goToNamedRoute, pushNamedRoute, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { showLocalNotification } from "@/platform/localNotifications";
import { initFirebaseMessaging, type PushHandlers } from "@/platform/push";
import { routes } from "@/routes";
import { setUpPush } from "./push";

vi.mock("@/core/log");
vi.mock("@/platform/push", () => ({
  initNotifications: vi.fn(async () => {}),
  initFirebaseMessaging: vi.fn(async () => {}),
}));
vi.mock("@/platform/localNotifications", () => ({
  onLocalNotificationTap: vi.fn(),
  showLocalNotification: vi.fn(async () => {}),
}));

let handlers: PushHandlers;
// The handlers must be taken here, before `clearAllMocks` forgets the recorded call. Clearing
// keeps the implementations, so the mocks go on returning promises.
beforeAll(async () => {
  await setUpPush();
  handlers = vi.mocked(initFirebaseMessaging).mock.calls[0]![0];
});

const nothing = () => null;
beforeEach(() => {
  vi.clearAllMocks();
  // The real route table gives the real locations, but the pages have no content to draw.
  setUpNavigator({ routes: routeTable(routes, () => nothing, nothing), leaveApp() {} });
  // No category leads to this page, so finding it on top means that the message opened nothing.
  goToNamedRoute("whats-new");
});

/**
 * One payload has the fields for all categories. It mixes 5 and "7" because ids may come as
 * numbers or as text.
 */
const payload = { invoice_id: 5, role: "buyer", type: "product", product_id: "7", store_id: 3 };
const message = (category: string) => ({
  data: { data: JSON.stringify({ ...payload, category }) },
  title: "Velunda",
  body: "Halo",
});
const shown = () => readStack().at(-1)?.place.location;

const here = "/whats-new";
const order = "/transaction?transaction_id=5&is_purchase=true";
const chat = "/transaction/chat-certified-seller?store_id=3";
// "status_negotiation" has a target that does nothing, so a tap stays here, whereas
// "something_new" has no target and goes home.
test.each([
  // category, where a tap leads, where the app goes by itself
  ["complaint_detail", "/transaction/center-complaint", here],
  ["recomplain_approve", "/transaction/center-complaint", here],
  ["complaint_loader", "/transaction/center-complaint", here],
  ["order_chats", "/transaction/chat-seller?id_invoice_toko=5&is_buyer=true", here],
  ["status_transaction", "/", here],
  ["gosend_notification", "/", here],
  ["deliveree_notification", "/", here],
  ["kiriminaja_notification", "/", here],
  ["new_order_seller", "/transaction/sale-transaction", here],
  ["callback_payment_xendit", "/payment-success?id=5&type=product", "/payment-success?id=5&type=product"],
  ["callback_payment_bca_va", "/payment-success?id=5&type=product", "/payment-success?id=5&type=product"],
  ["new_payment_charge_seller", "/payment-success-charge?transaction_id=5", "/payment-success-charge?transaction_id=5"],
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
])("%s leads to %s by a tap, and by itself to %s", (category, tapped, byItself) => {
  handlers.onForeground(message(category));
  expect(shown()).toBe(byItself);
  expect(showLocalNotification).toHaveBeenCalledOnce();
  // Starts again from the neutral page, or the page opened by the message itself could pass for
  // the result of the tap.
  goToNamedRoute("whats-new");
  handlers.onTap(message(category));
  expect(shown()).toBe(tapped);
});

test("money that the app has told of is shown again by a tap alone", () => {
  const paid = message("callback_payment_xendit");
  handlers.onForeground(paid);
  // Covers the payment page, so that the next check would notice if the same message opened it
  // again.
  pushNamedRoute("whats-new");
  handlers.onForeground(paid);
  expect(shown()).toBe(here);
  handlers.onTap(paid);
  expect(shown()).toBe("/payment-success?id=5&type=product");
});
