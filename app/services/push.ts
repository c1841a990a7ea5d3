/*
 * Turns push messages into pages, notifications and news for the rest of the app. Each message
 * carries JSON whose `category` is the key to the tables here: `targets` for what opens,
 * `subjects` for the news, and `rooms` for the pages that show the message themselves. A tap goes
 * straight to `open`. A message that arrives in the open app is announced, may move the user on,
 * and then becomes a notification unless its room is in sight. `setUpPush` registers the handlers
 * that start all this.
 */
import { onBlocsDiscarded, read } from "@/core/blocs";
import { nowDateTime } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { debugLog, logError } from "@/core/log";
import { goToNamedRoute, pushNamedRoute, readStack } from "@/core/navigator";
import { announceNews, type Subject } from "@/core/news";
import { isJsonObject, type JsonObject, wholeNumber } from "@/core/record";
import { openQueue } from "@/modules/bidding/openQueue";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex, type VLMainMenu } from "@/modules/navigation/navigation.model";
import { openFinePaid, openPaymentSuccess } from "@/modules/payment/openPaymentPage";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { openOrder } from "@/modules/transaction/openOrder";
import { openPurchases, openSaleList, openSales } from "@/modules/transaction/openOrderLists";
import { clearNotifications, onLocalNotificationTap, showLocalNotification } from "@/platform/localNotifications";
import { initFirebaseMessaging, initNotifications, type PushMessage } from "@/platform/push";
import { pictureUrl } from "@/ui/pictureUrl";

/** Asks for permission and listens to push messages in every state of the app. Nobody waits for it. */
export async function setUpPush() {
  // Not awaited, so the handlers below are registered even while the user has yet to answer, or if
  // this fails.
  initNotifications().catch((error) => debugLog(`error Firebase :${error}`));
  // The payload is the JSON text that `show` put into the notification, so it is wrapped again in
  // the form that `open` reads.
  onLocalNotificationTap((payload) => open({ data: payload }));
  // what the last member was told is for nobody else
  onBlocsDiscarded((ends) => {
    if (ends.includes("sign-in")) clearNotifications().catch((error) => logError("clearNotifications", error));
  });
  // The way home is for a category without a target. A message that can't be read still opens
  // nothing, because `open` returns before it.
  const openOrGoHome = ({ data }: PushMessage) => open(data, () => goToNamedRoute("navigation"));
  await initFirebaseMessaging({
    onLaunch: openOrGoHome,
    onTap: openOrGoHome,
    onForeground: (message) => {
      // The order matters: `follow` may open another page, and `show` then judges by the page that
      // the user sees after that.
      announce(message);
      follow(message);
      show(message);
    },
  }).catch((error) => logError("initFirebaseMessaging", error));
}

/** Opens the screen that a message is about. What can't be read opens nothing. */
function open(data: PushMessage["data"], otherwise: Target = () => {}, isTapped = true) {
  const payload = payloadOf(data);
  if (!payload) return;
  const category = String(payload.category);
  // The category comes from outside. Without `hasOwn`, a name such as "constructor" would find a
  // member that every object inherits.
  const target = Object.hasOwn(targets, category) ? targets[category] : undefined;
  (target ?? otherwise)(payload, isTapped);
}

/**
 * `isTapped` is false when the app moves on by itself. The payment pages get it because a payment
 * already told of is shown again by a tap, but not by a repeated message.
 */
type Target = (payload: JsonObject, isTapped: boolean) => void;

const openPaidOrder: Target = ({ invoice_id, type }, isTapped) =>
  openPaymentSuccess({ id: number(invoice_id), isTopup: type === "topup_and_voucher", isComplaint: false }, isTapped);
const openComplaints: Target = () => pushNamedRoute("center-complaint");
/**
 * Chooses the tab first, then goes to the page that holds the tabs.
 */
const openTab = (menu: VLMainMenu) => () => {
  switchTab(tabIndex(menu));
  goToNamedRoute("navigation");
};
/**
 * Any role but "seller", even a missing one, leads to the purchases.
 */
const openOrderList: Target = ({ role }) => (role === "seller" ? openSales : openPurchases)();
const openPurchase: Target = ({ invoice_id }) => openOrder(number(invoice_id), { isPurchase: true });
/**
 * Without a readable store id nothing opens, unlike the targets that pass `number` on to their
 * page.
 */
const openSellerChat: Target = ({ store_id }) => {
  const id = wholeNumber(store_id);
  if (id !== null) pushNamedRoute("chat-certified-seller", { store_id: id });
};

/** What a tapped message opens, by its category. */
const targets: Readonly<Record<string, Target | undefined>> = {
  complaint_detail: openComplaints,
  recomplain_approve: openComplaints,
  complaint_loader: openComplaints,
  cancel_payment_charge_seller: openComplaints,
  // For example, `invoice_id` 5 with the role "buyer" opens the chat with
  // `id_invoice_toko=5&is_buyer=true`.
  order_chats: ({ invoice_id, role }) =>
    pushNamedRoute("chat-seller", { id_invoice_toko: number(invoice_id), is_buyer: role === "buyer" }),
  status_transaction: openOrderList,
  gosend_notification: openOrderList,
  deliveree_notification: openOrderList,
  kiriminaja_notification: openOrderList,
  new_order_seller: () => openSaleList("all"),
  callback_payment_xendit: openPaidOrder,
  callback_payment_bca_va: openPaidOrder,
  new_payment_charge_seller: ({ invoice_id }, isTapped) => openFinePaid(number(invoice_id), isTapped),
  // Not the same as leaving the entry out, which would send a tap to the home page.
  status_negotiation: () => {},
  product_discussion: () => pushNamedRoute("center-discussion"),
  consign_status: () => goToNamedRoute("status-product"),
  product_live: () => goToNamedRoute("list-product"),
  // The arrow function keeps the payload and `isTapped` from reaching `openQueue` as arguments.
  snatch_bidder_expired: () => openQueue(),
  snatch_waiting_list: () => openQueue(),
  snatch_winner: () => openQueue(),
  snatch: ({ product_id }) => pushNamedRoute("product", { product_id: number(product_id) }),
  index_feeds: openTab("explore"),
  consign_chat: () => pushNamedRoute("admin-chat"),
  os_chat: openSellerChat,
  os_chat_delete: openSellerChat,
  confirm_order: openPurchase,
  order_cancelled: openPurchase,
};

/** What a message has news of, by its category, with the field that says which. */
const subjects: Readonly<Record<string, readonly [field: string, ...Subject[]] | undefined>> = {
  status_transaction: ["invoice_id", "order"],
  gosend_notification: ["invoice_id", "order"],
  deliveree_notification: ["invoice_id", "order"],
  kiriminaja_notification: ["invoice_id", "order"],
  new_order_seller: ["invoice_id", "order"],
  confirm_order: ["invoice_id", "order"],
  order_cancelled: ["invoice_id", "order"],
  // these name the whole invoice, of which pages show one store's part
  callback_payment_xendit: ["", "order"],
  callback_payment_bca_va: ["", "order"],
  complaint_detail: ["invoice_id", "complaint", "order"],
  recomplain_approve: ["invoice_id", "complaint", "order"],
  complaint_loader: ["invoice_id", "complaint", "order"],
  new_payment_charge_seller: ["invoice_id", "complaint", "order"],
  cancel_payment_charge_seller: ["invoice_id", "complaint", "order"],
  order_chats: ["invoice_id", "orderChat"],
  os_chat: ["store_id", "storeChat"],
  os_chat_delete: ["store_id", "storeChat"],
  consign_chat: ["product_id", "staffChat"],
  consign_status: ["product_id", "listing"],
  product_live: ["product_id", "listing"],
  product_discussion: ["product_id", "discussion"],
  snatch: ["product_id", "bid"],
  snatch_bidder_expired: ["product_id", "bid"],
  snatch_waiting_list: ["product_id", "bid"],
  snatch_winner: ["product_id", "bid"],
};
/**
 * Announces one piece of news for each subject of the category. For example, "complaint_detail"
 * with `invoice_id` 5 announces complaint 5 and then order 5.
 */
function announce({ data }: PushMessage) {
  const payload = payloadOf(data);
  const category = String(payload?.category);
  // An unknown category gives an empty list, so the loop does not run. The same holds for an
  // unreadable message, whose category becomes the text "undefined".
  const [field, ...about] = (Object.hasOwn(subjects, category) && subjects[category]) || [];
  for (const subject of about) announceNews({ about: subject, id: wholeNumber(field && payload?.[field]) });
}

/** Some messages move the user on at once, because what the open screen waits for has happened. */
const immediate = [
  "callback_payment_xendit",
  "callback_payment_bca_va",
  "new_payment_charge_seller",
  "cancel_payment_charge_seller",
];
function follow({ data }: PushMessage) {
  // `undefined` selects the default of `open`, which does nothing, and `false` says that nobody
  // tapped.
  if (immediate.includes(String(payloadOf(data)?.category))) open(data, undefined, false);
}

/** The rooms that show a message by themselves, each its own alone: what names it in its address and in the message. */
const rooms: Readonly<Record<string, Room | undefined>> = {
  complaint: {
    categories: ["complaint_loader", "complaint_detail", "recomplain_approve"],
    named: ["id_invoice_toko", "invoice_id"],
  },
  "chat-seller": { categories: ["order_chats"], named: ["id_invoice_toko", "invoice_id"] },
  "chat-certified-seller": { categories: ["os_chat", "os_chat_delete"], named: ["store_id", "store_id"] },
  // a seller has one
  "admin-chat": { categories: ["consign_chat"] },
  discussion: { categories: ["product_discussion"], named: ["product_id", "product_id"] },
};
/**
 * `named` is left out where a room has a single conversation, so the category alone decides.
 */
interface Room {
  readonly categories: readonly string[];
  readonly named?: readonly [parameter: string, field: string];
}

/**
 * Tells whether the user is already looking at the conversation that a message belongs to. With
 * "chat-seller" open at `id_invoice_toko=5`, an "order_chats" message for invoice 5 is in sight,
 * and one for invoice 6 is not.
 */
function isInSight(payload: JsonObject): boolean {
  // Entries of other kinds may lie on top of the page, so the search goes down to the nearest real
  // page.
  const page = readStack().findLast((entry) => entry.kind === "page");
  const room = rooms[page?.name ?? ""];
  if (!page || !room?.categories.includes(String(payload.category))) return false;
  if (!room.named) return true;
  const [parameter, field] = room.named;
  // The location has no scheme or host, and `URL` can't parse it without a base. Nothing but the
  // query is read from the result.
  const { searchParams } = new URL(page.place.location, "app://velunda");
  // The address holds text and the message may hold a number, so both are converted before they
  // are compared.
  return wholeNumber(searchParams.get(parameter)) === wholeNumber(payload[field]);
}

/** Begins with the present second, so that a message of this run replaces none of an earlier one. */
let lastId = Math.floor(nowDateTime().getTime() / 1000) % 1_900_000_000;

/** Shows a message that came while the app is open. */
function show({ data, title, body }: PushMessage) {
  // The category is read before the check for null below, hence the optional access.
  const payload = payloadOf(data);
  const category = String(payload?.category);
  const isFromStaff = category === "consign_chat";
  if (!payload || !title || !body || isInSight(payload)) return;
  showLocalNotification({
    id: ++lastId,
    title,
    caption: isFromStaff ? title : undefined,
    body: category === "index_feeds" ? `(${firstNames()}) ${body}` : body,
    payload: data.data ?? "",
    group: payload.user_id ? String(payload.user_id) : undefined,
    groupCaption: isFromStaff ? "Admin Velunda" : undefined,
    picture: typeof payload.image === "string" ? pictureUrl(payload.image.trim()) : undefined,
  }).catch((error) => logError("showLocalNotification", error));
}

function firstNames(): string {
  // The name is empty until the profile has loaded. Splitting an empty name gives one empty part,
  // which ends as "-", while "A B C" gives "A B".
  const name = valueIn(read(ProfileBloc).state.user)?.name?.trim() ?? "";
  return name.split(/\s+/).slice(0, 2).join(" ") || "-";
}

/** What a message is about: JSON inside the message's own data. */
function payloadOf(data: PushMessage["data"]): JsonObject | null {
  // A message without data fails here too, since an empty text is not JSON. It is logged, and
  // callers get null.
  try {
    const payload: unknown = JSON.parse(data.data ?? "");
    // Valid JSON can also be a number, a text or null, none of which has fields to read.
    return isJsonObject(payload) ? payload : null;
  } catch (error) {
    logError("push payload", error);
    return null;
  }
}

/** A missing number leads to the page for what can't be read. */
const number = (value: unknown) => wholeNumber(value) ?? Number.NaN;
