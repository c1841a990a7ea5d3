/*
 * Lets a seller chat with the marketplace's staff, whose side is played by canned answers. Each
 * route gets the store and its chat from `staffTalk`, which also checks the room's id where the
 * path has one. A message is stored first, and the staff's answer, sometimes an estimate and a
 * notification follow later through `people.later`. In the stored lines, a `from` of null stands
 * for the staff, and `lineJson` turns that into the sender shown to the app.
 */
import { type Api, type ApiCall, member, ok, page, Refusal } from "../api";
import { file, oneOf, optional, paging, text, whole } from "../contract";
import type { ChatLine } from "../world/chats";
import { consignmentsOf } from "../world/consignments";
import { estimateOf, isAnswered } from "../world/staffChat";
import { HOUR, timeText } from "../world/time";
import { storeOf } from "../world/world";
import { lineOf, nextAnswer } from "./chats";

/** The chat between a seller and the marketplace's staff. */
export function staffChatRoutes(api: Api) {
  api.get("/product/consign/chat", (c) => {
    const { store, chat } = staffTalk(c);
    const { chats } = c.var.world;
    const last = chat.lines.at(-1);
    // A chat without lines takes the time at which the store opened.
    const time = timeText(last?.at ?? store.openedAt);
    return ok({
      id: chat.id,
      store_id: store.id,
      hide_chat: 0,
      start_at: timeText(store.openedAt),
      inactive_at: null,
      has_read_admin: 1,
      has_read_store: Number(!chats.unread(chat, store.owner)),
      created_at: time,
      updated_at: time,
      unread_message_count: chats.unread(chat, store.owner),
      last_message: last ? [{ id: last.id, type: last.type, message: last.text }] : [],
    });
  });
  api.get("/product/consign/chat/:id{[0-9]+}", { query: paging }, (c, asked) => {
    const { chat } = staffTalk(c, Number(c.req.param("id")));
    // Lines are stored oldest first and paged newest first. `toReversed` makes a copy, so the chat
    // itself keeps its order.
    return ok(page(chat.lines.toReversed(), asked, (line) => lineJson(c, line)));
  });
  api.post("/inbox/read/consign-chat/:id", (c) => {
    const { store, chat } = staffTalk(c, Number(c.req.param("id")));
    // Remembers the id of the last line the owner has seen, or 0 for an empty chat.
    chat.seen.set(store.owner, chat.lines.at(-1)?.id ?? 0);
    return ok();
  });

  const form = {
    message: text,
    type: oneOf("text", "image", "video"),
    room_id: whole,
    reply_id: text,
    image_path: optional(file),
    video_path: optional(file),
    thumbnail: optional(file),
  };
  api.post("/product/consign/chat/:id{[0-9]+}", { form }, (c, { reply_id, image_path, video_path, ...sent }) => {
    const { store, chat } = staffTalk(c, Number(c.req.param("id")));
    const { world, people } = c.var;
    // The reply's id arrives as text and is converted here. An image takes precedence if a video
    // was sent too.
    const said = lineOf(c, chat, { ...sent, reply_id: Number(reply_id), picture: image_path ?? video_path });
    world.chats.say(chat, { from: store.owner, ...said });
    // Runs after the seller's line is stored, so the answer comes below it, and the consignments
    // are looked up as they are at that later moment.
    people.later(() => {
      const answer = nextAnswer(chat, answers);
      world.chats.say(chat, { from: null, text: answer });
      const offered = consignmentsOf(world, store).find(({ status }) => status === "change");
      // The length includes the answer just added. In a chat that starts empty and alternates, the
      // answers make 2, 4 and 6 lines, so the third one brings an estimate, if a consignment has
      // the status "change".
      if (offered && chat.lines.length % 3 === 0) {
        const card = estimateOf(offered);
        world.chats.say(chat, { from: null, type: "estimate", text: "", card, product: card.id });
      }
      people.notify(store.owner, { title: "Admin Velunda", body: answer, data: { category: "consign_chat" } });
    });
    return ok(null, "Pesan berhasil dikirim.");
  });
}

/**
 * `nextAnswer` is given this list together with the chat, and picks the text of the staff's reply.
 */
const answers = [
  "Halo kak, terima kasih sudah menghubungi kami. Kami cek dulu ya.",
  "Baik kak, sudah kami catat.",
  "Harga itu sudah sesuai pasaran, kak. Silakan di-upload produknya.",
];

/** Returns the seller's chat with the staff. Members without a store get status 404. */
function staffTalk(c: ApiCall, id?: number) {
  const store = storeOf(c.var.world, member(c));
  const chat = store && c.var.world.chats.staff(store);
  // A room id that isn't the member's own gets the same 404 as a missing store. Without an id, the
  // member's chat is returned as it is.
  if (chat && (id === undefined || chat.id === id)) return { store, chat };
  throw new Refusal(404, "Kamu belum punya chat dengan admin.");
}

/**
 * Calls itself for the line that this one replies to, so a reply to a reply is nested as deep as
 * the chain goes.
 */
function lineJson(c: ApiCall, line: ChatLine): object {
  const { store, chat } = staffTalk(c);
  // `answers` is the line being replied to here, and hides the list of canned texts with the same
  // name.
  const { id, from, type, text, at, card, media, thumbnail, product, answers, isCensored } = line;
  // Media is stored in one field, and the type decides under which name it is sent. An estimate's
  // card takes precedence over both in the payload.
  const files = type === "video" ? { video_path: media, thumb_path: thumbnail } : { image_path: media };
  return {
    id,
    type,
    message: text,
    sender: from ? "store" : "admin",
    sender_name: from?.name ?? "Admin Velunda",
    consign_chat_room_id: chat.id,
    product_id: product ?? null,
    payload: card ?? (media ? files : null),
    is_disabled: Number(isAnswered(c.var.world, store, line)),
    is_censored: Number(isCensored ?? false),
    created_at: timeText(at),
    updated_at: timeText(at),
    replies: answers ? lineJson(c, answers) : null,
    // the staff counts as having read every message after an hour
    read_at: from && (id <= (chat.seen.get(null) ?? 0) || at < Date.now() - HOUR) ? timeText(at) : null,
  };
}
