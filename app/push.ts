import { onBlocsDiscarded, read } from "@/core/blocs";
import { nowDateTime } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { debugLog, logError } from "@/core/log";
import { type Entry, goToNamedRoute, pushNamedRoute, pushUnlessOnTop, topPage } from "@/core/navigator";
import { announceNews, type Subject } from "@/core/news";
import { isJsonObject, type JsonObject, lookUp, wholeNumber } from "@/core/record";
import { session } from "@/core/session";
import { openQueue } from "@/modules/bidding/openQueue";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import { openFinePaid, openOrderPaid } from "@/modules/payment/openPaymentPage";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { openOrder } from "@/modules/transaction/openOrder";
import { openPurchaseList, openSaleList } from "@/modules/transaction/openOrderLists";
import { clearNotifications, onLocalNotificationTap, showLocalNotification } from "@/platform/localNotifications";
import { initFirebaseMessaging, initNotifications, type PushMessage } from "@/platform/push";
import { pictureUrl } from "@/ui/pictures/pictureUrl";

/**
 * Asks for permission to show notifications, and handles push messages and taps on notifications, including a tap that
 * has started the app. The app's start does not wait for this.
 */
export async function setUpPush() {
  initNotifications().catch((error) => debugLog(`error Firebase :${error}`));
  onLocalNotificationTap((payload) => open({ data: payload }));
  // the next user must not see the notifications of the previous member
  onBlocsDiscarded((ends) => {
    if (ends.includes("sign-in")) clearNotifications().catch((error) => logError("clearNotifications", error));
  });
  const onTap = ({ data }: PushMessage) => open(data, () => goToNamedRoute("navigation"));
  await initFirebaseMessaging({ onTap, onForeground: receive }).catch((error) =>
    logError("initFirebaseMessaging", error),
  );
}

/**
 * Opens the page for a tapped message, unless the page on top already shows what the message is about. Does nothing for
 * an unreadable message.
 */
function open(data: PushMessage["data"], otherwise = () => {}) {
  const payload = payloadOf(data);
  if (!payload) return;
  const kind = kindOf(payload);
  if (!kind) return otherwise();
  if (!isOnTop(kind, payload)) kind.open(payload, true);
  // open pages that show what has changed reload it
  announce(kind, payload);
}

/** Handles a message that arrives while the app is open. */
function receive(message: PushMessage) {
  const payload = payloadOf(message.data);
  if (!payload) return;
  const kind = kindOf(payload);
  // the message is for the member who was signed in before
  if (kind?.about && !session.isLoggedIn) return;
  if (kind) announce(kind, payload);
  if (kind?.opensItself) kind.open(payload, false);
  if (!(kind?.isHidden && isOnTop(kind, payload))) show(message, payload);
}

/** How the app handles the messages of one category. */
interface Kind {
  /**
   * Opens the page for the message, usually above the open pages, because the user may be typing there. A tap does not
   * call `open` if `isShownBy` is true for the page on top.
   */
  readonly open: (payload: JsonObject, isTapped: boolean) => void;
  /** The kinds of things that have changed. Missing if the message is for everybody, including guests. */
  readonly about?: readonly Subject[];
  /** The field of the payload that has the id of the thing. */
  readonly field?: "invoice_id" | "store_id" | "product_id";
  /** Whether the page shows the thing with this id. */
  readonly isShownBy?: (page: Entry, id: number) => boolean;
  /** Shows no notification if `isShownBy` is true for the page on top, because that page shows the news itself. */
  readonly isHidden?: boolean;
  /** Opens the page even without a tap, because the user may be waiting for this event. */
  readonly opensItself?: true;
}

const order = {
  about: ["order"],
  field: "invoice_id",
  isShownBy: (page, id) => page.shows("transaction", { transaction_id: id }),
} satisfies Partial<Kind>;
const orderStatus: Kind = {
  ...order,
  open: ({ role }) => (role === "seller" ? openSaleList : openPurchaseList)("all"),
};
const purchase: Kind = { ...order, open: ({ invoice_id }) => openOrder(number(invoice_id), { isPurchase: true }) };
/**
 * Messages about payments have the id of the whole invoice. The page of an order shows only one store's part of an
 * invoice, so the app can't tell whether the right page is open.
 */
const payment: Kind = {
  about: ["order"],
  opensItself: true,
  open({ invoice_id, type }, isTapped) {
    const id = wholeNumber(invoice_id);
    // the success page finds an invoice by its id and its type
    if (id !== null) openOrderPaid(id, typeof type === "string" && type ? type : "product", isTapped);
  },
};
const complaint: Kind = {
  about: ["complaint", "order"],
  field: "invoice_id",
  isShownBy: (page, id) => page.shows("complaint", { id_invoice_toko: id }),
  isHidden: true,
  open: () => pushUnlessOnTop("center-complaint"),
};
const storeChat: Kind = {
  about: ["storeChat"],
  field: "store_id",
  isShownBy: (page, id) => page.shows("chat-certified-seller", { store_id: id }),
  isHidden: true,
  open({ store_id }) {
    const id = wholeNumber(store_id);
    if (id !== null) pushNamedRoute("chat-certified-seller", { store_id: id });
  },
};
const listing = {
  about: ["listing"],
  field: "product_id",
  isShownBy: (page, id) => page.shows("response-consign", { product_id: id }),
} satisfies Partial<Kind>;
const turnToPay: Kind = { about: ["bid"], field: "product_id", open: () => openQueue() };

/** The messages that the app knows, by category. */
const kinds: Readonly<Record<string, Kind | undefined>> = {
  status_transaction: orderStatus,
  gosend_notification: orderStatus,
  deliveree_notification: orderStatus,
  kiriminaja_notification: orderStatus,
  new_order_seller: { ...order, open: () => openSaleList("all") },
  confirm_order: purchase,
  order_cancelled: purchase,
  callback_payment_xendit: payment,
  callback_payment_bca_va: payment,
  complaint_detail: complaint,
  recomplain_approve: complaint,
  complaint_loader: complaint,
  new_payment_charge_seller: {
    about: ["complaint", "order"],
    field: "invoice_id",
    opensItself: true,
    open: ({ invoice_id }, isTapped) => openFinePaid(wholeNumber(invoice_id), isTapped),
  },
  cancel_payment_charge_seller: { ...complaint, isHidden: false, opensItself: true },
  order_chats: {
    about: ["orderChat"],
    field: "invoice_id",
    isShownBy: (page, id) => page.shows("chat-seller", { id_invoice_toko: id }),
    isHidden: true,
    open: ({ invoice_id, role }) =>
      pushNamedRoute("chat-seller", { id_invoice_toko: number(invoice_id), is_buyer: role === "buyer" }),
  },
  os_chat: storeChat,
  os_chat_delete: storeChat,
  consign_chat: {
    about: ["staffChat"],
    field: "product_id",
    // a seller has only one chat with the staff
    isShownBy: (page) => page.shows("admin-chat"),
    isHidden: true,
    open: () => pushNamedRoute("admin-chat"),
  },
  consign_status: { ...listing, open: () => pushUnlessOnTop("status-product") },
  product_live: { ...listing, open: () => pushUnlessOnTop("list-product") },
  product_discussion: {
    about: ["discussion"],
    field: "product_id",
    isShownBy: (page, id) => page.shows("discussion", { product_id: id }),
    isHidden: true,
    open: () => pushUnlessOnTop("center-discussion"),
  },
  snatch: {
    about: ["bid"],
    field: "product_id",
    isShownBy: (page, id) => page.shows("product", { product_id: id }),
    open: ({ product_id }) => pushNamedRoute("product", { product_id: number(product_id) }),
  },
  snatch_bidder_expired: turnToPay,
  snatch_waiting_list: turnToPay,
  snatch_winner: turnToPay,
  status_negotiation: { about: [], open() {} },
  index_feeds: {
    open() {
      switchTab(tabIndex("explore"));
      goToNamedRoute("navigation");
    },
  },
};
function kindOf({ category }: JsonObject): Kind | undefined {
  return lookUp(kinds, String(category));
}

function announce({ about = [], field }: Kind, payload: JsonObject) {
  for (const subject of about) announceNews({ about: subject, id: wholeNumber(field && payload[field]) });
}

function isOnTop({ field, isShownBy }: Kind, payload: JsonObject): boolean {
  const page = topPage();
  return Boolean(page && isShownBy?.(page, number(field && payload[field])));
}

/** Begins with the current time in seconds, so that no notification replaces one from an earlier run of the app. */
let lastId = Math.floor(nowDateTime().getTime() / 1000) % 1_900_000_000;

function show({ data, title, body }: PushMessage, { category, user_id, image }: JsonObject) {
  if (!title || !body) return;
  const isFromStaff = category === "consign_chat";
  showLocalNotification({
    id: ++lastId,
    title,
    caption: isFromStaff ? title : undefined,
    body: category === "index_feeds" ? `(${firstNames()}) ${body}` : body,
    payload: data.data ?? "",
    group: user_id ? String(user_id) : undefined,
    groupCaption: isFromStaff ? "Admin Velunda" : undefined,
    picture: typeof image === "string" ? pictureUrl(image.trim()) : undefined,
  }).catch((error) => logError("showLocalNotification", error));
}

function firstNames(): string {
  const name = valueIn(read(ProfileBloc).state.user)?.name?.trim() ?? "";
  return name.split(/\s+/).slice(0, 2).join(" ") || "-";
}

/** Reads what a message is about. This is a JSON text in the field `data` of the message's data. */
function payloadOf(data: PushMessage["data"]): JsonObject | null {
  try {
    const payload: unknown = JSON.parse(data.data ?? "");
    return isJsonObject(payload) ? payload : null;
  } catch (error) {
    logError("push payload", error);
    return null;
  }
}

/** A missing id becomes NaN, which opens the page for unreadable links. */
const number = (value: unknown) => wholeNumber(value) ?? Number.NaN;
