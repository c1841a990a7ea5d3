/*
 * Runs two kinds of chats: one for each store's part of an order, between its buyer and the
 * store's owner, and one for each pair of member and certified store. A sent message is checked by
 * `lineOf`, added with `chats.say`, and answered later by the other side with a prepared text and
 * a notification. Chats about orders also need an open period and the sender's agreement to the
 * rules. Lines are stored oldest first, so the last one is the newest, and `seen` holds the id of
 * the last line that a member has read.
 */
import { type Api, type ApiCall, member, ok, page, Refusal, refuse } from "../api";
import { file, oneOf, optional, paging, text, whole } from "../contract";
import { dealFor } from "../deals";
import { priceOf } from "../fulfilment";
import { statusCode, storeInvoiceNumber } from "../records/order";
import { publicUserJson } from "../records/publicUser";
import { storeSummary } from "../records/store";
import { keepUpload } from "../uploads";
import type { Chat, ChatLine } from "../world/chats";
import { type Deal, dealsOf, stateOf } from "../world/orders";
import type { Store } from "../world/stores";
import { DAY, timeText } from "../world/time";
import type { User } from "../world/users";

/** The chats about orders, and the chats with certified stores. */
export function chatRoutes(api: Api) {
  api.get("/order-chat/:id{[0-9]+}", { query: { read_chat: whole } }, (c) => {
    const { user, ...deal } = dealFor(c);
    const { chats } = c.var.world;
    const chat = chats.order(deal.part);
    // Fetching the chat also marks it as read up to its last line. An empty chat is marked with 0.
    chat.seen.set(user, chat.lines.at(-1)?.id ?? 0);
    return ok({
      is_order_chat_active: Number(isOpen(deal)),
      is_order_chat_buyer: Number(chat.agreed.has(deal.order.buyer)),
      is_order_chat_seller: Number(chat.agreed.has(deal.part.store.owner)),
      data: chat.lines.map((line) => orderLineJson(line, deal)),
    });
  });
  api.post("/order-chat/open/:id", (c) => {
    const { user, part } = dealFor(c);
    // Agreement counts for each person: the buyer's doesn't allow the seller to write.
    c.var.world.chats.order(part).agreed.add(user);
    return ok(null, "Selamat berdiskusi.");
  });

  const message = { type: oneOf("text", "image", "video"), reply_id: optional(whole) };
  const files = { media_path: optional(file), thumbnail: optional(file) };
  api.post("/order-chat/:id{[0-9]+}", { form: { ...message, ...files, description: optional(text) } }, (c, given) => {
    const { user, order, part } = dealFor(c);
    const { chats } = c.var.world;
    const chat = chats.order(part);
    // Both checks come before `lineOf`, which stores uploads, so a refused message leaves no file
    // behind.
    if (!isOpen({ order, part })) return refuse(422, "Durasi chat telah berakhir.");
    if (!chat.agreed.has(user)) return refuse(403, "Setujui peraturan chat dulu ya.");
    // The form calls these fields `description` and `media_path`; here they get the names that
    // `lineOf` reads.
    const said = lineOf(c, chat, { ...given, message: given.description, picture: given.media_path });
    chats.say(chat, { from: user, ...said });

    // Whoever isn't the buyer is treated as the seller, so the answer comes from the opposite
    // side.
    const other = user === order.buyer ? part.store.owner : order.buyer;
    c.var.people.later(() => {
      // The text is chosen when the job runs, so lines added in the meantime count too.
      const answer = chats.say(chat, { from: other, text: nextAnswer(chat, orderAnswers) });
      c.var.people.notify(user, {
        title: other === order.buyer ? other.name : part.store.name,
        body: answer.text,
        data: { category: "order_chats", invoice_id: part.id, role: user === order.buyer ? "buyer" : "seller" },
      });
    });
    return ok(null, "Pesan berhasil dikirim.");
  });

  api.get("/chat-store", { query: { ...paging, search: optional(text) } }, (c, asked) => {
    const user = member(c);
    const { chats, stores } = c.var.world;
    const wanted = asked.search?.toLowerCase() ?? "";
    // Stores are combined with the member's chats, and empty chats are dropped before the sorting,
    // which needs a last line in every row.
    const rows = [...stores.values()]
      .filter(({ isCertified, name }) => isCertified && name.toLowerCase().includes(wanted))
      .map((store) => ({ store, chat: chats.store(user, store) }))
      .filter(({ chat }) => chat.lines.length)
      .sort((one, other) => other.chat.lines.at(-1)!.at - one.chat.lines.at(-1)!.at);
    return ok(
      page(rows, asked, ({ store, chat }) => {
        const last = chat.lines.at(-1)!;
        return {
          id: chat.id,
          unread_count: chats.unread(chat, user),
          buyer: publicUserJson(user),
          store: { id: store.id, name: store.name, profile_picture_path: store.picture },
          latest_message: { id: last.id, type: last.type, message: last.text, created_at: timeText(last.at) },
        };
      }),
    );
  });
  api.get("/chat-store/:id{[0-9]+}", { query: paging }, (c, asked) => {
    const { user, store, chat } = storeTalk(c);
    // The first page has to show the newest messages. `toReversed` makes a copy, so the stored
    // lines keep the order that `at(-1)` relies on.
    const shown = page(chat.lines.toReversed(), asked, (line) => storeLineJson(line, store, user));
    return ok({ ...shown, unread_count: c.var.world.chats.unread(chat, user), store: storeSummary(store) });
  });
  api.post("/chat-store/read/:id", (c) => {
    const { user, chat } = storeTalk(c);
    // Unlike chats about orders, these are marked as read by this separate call and not when the
    // messages are fetched.
    chat.seen.set(user, chat.lines.at(-1)?.id ?? 0);
    return ok();
  });

  const toStore = {
    type: oneOf("text", "image", "video", "invoice"),
    reply_id: message.reply_id,
    store_id: whole,
    message: optional(text),
    invoice_id: optional(whole),
    multifile: optional(file),
    ...files,
  };
  api.post("/chat-store", { form: toStore }, (c, given) => {
    // Here the store's id comes from the form, since the path has none.
    const { user, store, chat } = storeTalk(c, given.store_id);
    const { chats } = c.var.world;
    const deal = dealsOf(c.var.world).find(({ part }) => part.id === given.invoice_id);
    // An unknown id leaves `deal` undefined, which differs from the user and is refused as well.
    // Without an id, the message simply has no order attached.
    if (given.invoice_id && (deal?.order.buyer !== user || deal.part.store !== store)) {
      return refuse(422, "Pesanan ini bukan dari toko ini.");
    }
    // If both files are sent, `multifile` wins.
    const said = lineOf(c, chat, { ...given, picture: given.multifile ?? given.media_path });
    chats.say(chat, { from: user, ...said, deal });
    c.var.people.later(() => {
      const answer = chats.say(chat, { from: store.owner, text: nextAnswer(chat, storeAnswers) });
      const data = { category: "os_chat", store_id: store.id };
      c.var.people.notify(user, { title: store.name, body: answer.text, data });
    });
    return ok(null, "Pesan berhasil dikirim.");
  });
  api.delete("/chat-store/delete/:id", (c) => {
    const user = member(c);
    const { chats, stores } = c.var.world;
    const id = Number(c.req.param("id"));
    // The request names only the message, so the member's chats with all stores are searched for
    // it. Lines from the store don't match, so members can delete only their own.
    for (const store of stores.values()) {
      const { lines } = chats.store(user, store);
      const index = lines.findIndex((line) => line.id === id && line.from === user);
      // Removes the line from the stored array itself, which makes the deletion last beyond this
      // request.
      if (index >= 0) lines.splice(index, 1);
      if (index >= 0) return ok(null, "Pesan berhasil dihapus.");
    }
    return refuse(404, "Pesan ini sudah tidak ada.");
  });
}

/**
 * Whether the chat of an order is open: from the moment the order is sent until a week after it was finished. For game
 * accounts and items, the chat opens with the payment.
 */
function isOpen({ order, part }: Deal): boolean {
  const state = stateOf(part);
  // An unpaid order has no open chat, nor has a part that still waits for the store's confirmation
  // or was declined.
  if (order.status !== "paid" || !state || state === "declined" || state === "confirming") return false;
  // One game product among the items is enough to open the chat while the order is being packed.
  if (state === "packing") return part.items.some(({ product }) => product.game);
  // The last step gives the time of the finish: after six days the chat is still open, after eight
  // it is closed. In the remaining states it is open regardless of time.
  return state !== "finished" || part.steps.at(-1)!.at > Date.now() - 7 * DAY;
}

/**
 * An id in the path that isn't a number becomes NaN, finds no store and ends in the same 404 as a
 * store that isn't certified.
 */
function storeTalk(c: ApiCall, id = Number(c.req.param("id"))) {
  const user = member(c);
  const store = c.var.world.stores.get(id);
  if (!store?.isCertified) throw new Refusal(404, "Toko ini tidak menerima chat.");
  return { user, store, chat: c.var.world.chats.store(user, store) };
}

/**
 * The common shape to which both chat forms are brought before `lineOf` checks them.
 */
interface Sent {
  type: string;
  message?: string;
  reply_id?: number;
  picture?: File;
  thumbnail?: File;
}

/** Reads a message that a member has sent. Refuses messages with contact details. */
export function lineOf({ var: { world } }: ApiCall, chat: Chat, sent: Sent) {
  const { type, message = "", picture, thumbnail } = sent;
  // Only plain text needs words; a picture or video may come without any.
  if (type === "text" && !message.trim()) throw new Refusal(422, "Tulis pesannya dulu ya.");
  // The check covers captions too, whatever the type. "0812345678" matches, as at least eight
  // digits follow the 8, while "85000" passes. The word "wa" is caught only when it stands alone,
  // so "warna" passes.
  if (/whatsapp|\bwa\b|telegram|\b0?8\d{8,}|\S+@\S+\.\S+/i.test(message)) {
    throw new Refusal(422, "Pesan ini memuat kontak pribadi. Hapus dulu kontaknya ya.");
  }
  if ((type === "image" || type === "video") && !picture) throw new Refusal(422, "Pilih filenya dulu ya.");
  // A missing picture counts as 0 bytes, and exactly 100,000,000 bytes is still accepted. The size
  // is checked before the file is kept.
  if ((picture?.size ?? 0) > largestFile) throw new Refusal(422, "Filenya terlalu besar. Maksimal 100 MB ya.");
  // The quoted line is looked up in this chat only; an id from another chat or of a deleted line
  // leaves the message without a quote.
  return {
    type,
    text: message,
    media: picture && keepUpload(world, picture),
    thumbnail: thumbnail && keepUpload(world, thumbnail),
    answers: chat.lines.find(({ id }) => id === sent.reply_id),
  };
}
const largestFile = 100_000_000;

const orderAnswers = [
  "Siap, kak. Saya cek dulu ya.",
  "Sudah saya cek, aman kak.",
  "Baik kak, ditunggu ya.",
  "Sama-sama, kak.",
];
const storeAnswers = [
  "Halo kak, terima kasih sudah menghubungi kami. Barangnya masih ada ya.",
  "Bisa, kak. Silakan langsung dipesan.",
  "Dikirim hari ini kalau pesan sebelum pukul 15.00 ya.",
  "Sama-sama, kak.",
];
/**
 * The number of lines picks the answer and wraps around: with four answers, a chat of 5 lines gets
 * the one at index 1. The list must not be empty.
 */
export const nextAnswer = ({ lines }: Chat, answers: readonly string[]) => answers[lines.length % answers.length]!;

/** The fields that messages have both in the chats about orders and in the chats with stores. */
function lineJson({ id, type, media, thumbnail, isCensored, at, answers }: ChatLine) {
  // Missing values become null, because JSON leaves out undefined fields. A line without a
  // censoring mark gets 0.
  return {
    id,
    type,
    status: 1,
    reply_id: answers?.id ?? null,
    media_path: media ?? null,
    media_thumbnail: thumbnail ?? null,
    is_censored: Number(isCensored ?? false),
    created_at: timeText(at),
    updated_at: timeText(at),
  };
}

/**
 * Calls itself for the quoted line. This ends, because a message can quote only a line that was in
 * the chat before it.
 */
function orderLineJson(line: ChatLine, deal: Deal): object {
  const { from, text, answers } = line;
  const { buyer } = deal.order;
  const { owner } = deal.part.store;
  // Lines that aren't from the buyer have the buyer as receiver, also those without a sender.
  return {
    ...lineJson(line),
    invoice_id: deal.part.id,
    sender_id: from?.id ?? null,
    receiver_id: from === buyer ? owner.id : buyer.id,
    description: text,
    sender: from && { id: from.id, name: from.name, profile_picture_path: from.picture ?? null },
    reply: answers ? orderLineJson(answers, deal) : null,
  };
}

/**
 * Only lines from this member count as "buyer"; a line without a sender is shown as coming from
 * the store.
 */
function storeLineJson(line: ChatLine, store: Store, user: User): object {
  const { from, text, answers, deal } = line;
  return {
    ...lineJson(line),
    store_id: store.id,
    sender_id: from?.id ?? null,
    message: text,
    sender: from === user ? "buyer" : "store",
    reply: answers ? storeLineJson(answers, store, user) : null,
    invoice_has_store: deal ? dealJson(deal) : null,
  };
}

/**
 * Summarizes the attached order for the message. It covers only the part from one store, so the
 * total and the products leave out other stores in the same order.
 */
const dealJson = (deal: Deal) => ({
  id: deal.part.id,
  invoice_number: storeInvoiceNumber(deal),
  status: statusCode(deal),
  total: priceOf(deal.part),
  product_orders: deal.part.items.map(({ product, quantity }) => ({
    id: product.id,
    qty: quantity,
    product: { id: product.id, name: product.title, imageable_path: product.pictures[0]?.path ?? null },
  })),
});
