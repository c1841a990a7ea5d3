/*
 * Writes past conversations into the sandbox with backdated times. `talkBefore` fills chats about
 * up to two parcels under way and with three stores, while `talkALot` adds any number of messages
 * to a given chat. Both rely on `speaker`, whose returned function carries the time from one
 * message to the next, so messages have to be said in the order in which they should appear.
 */
import type { Chat, ChatLine, Chats } from "./chats";
import { type Deal, dealsIn, type Order, stateOf } from "./orders";
import type { Store } from "./stores";
import { DAY, HOUR, MINUTE } from "./time";
import type { User } from "./users";

interface Town {
  users: ReadonlyMap<number, User>;
  stores: ReadonlyMap<number, Store>;
  orders: readonly Order[];
  now: number;
}

/** Creates example chats of the demo buyer and the demo seller, which began before the sandbox started. */
export function talkBefore(chats: Chats, { users, stores, orders, now }: Town) {
  // Users 1 and 2, like stores 9, 4 and 14 below, have to exist: their lookups are asserted, not
  // checked.
  const [buyer, seller] = [users.get(1)!, users.get(2)!];
  const deals = dealsIn(orders);
  const underWay = deals.filter(({ part }) => stateOf(part) === "sending");
  const talked = [
    underWay.find(({ order }) => order.buyer === buyer),
    underWay.find(({ part }) => part.store.owner === seller),
  ];
  for (const deal of talked) if (deal) talkAboutParcel(chats, deal, now);

  // The three chats begin about 3 hours, 9 days and 18 days before `now`.
  for (const [index, id] of [9, 4, 14].entries()) talkWithStore(chats, buyer, stores.get(id)!, now - index * 9 * DAY);
}

function talkAboutParcel(chats: Chats, { order: { buyer }, part }: Deal, now: number) {
  const chat = chats.order(part);
  chat.agreed.add(buyer).add(part.store.owner);
  // The first parcels that `firstOrders` has under way for buyer and seller were sent 30 and 26
  // hours ago, so messages from 7 minutes after this start still follow the dispatch.
  const say = speaker(chats, chat, now - 26 * HOUR);
  const { owner } = part.store;
  say(owner, "Percakapan dimulai", { type: "start" });
  say(owner, "Pesanannya sudah saya kirim ya, kak. Resinya sudah saya input.");
  const question = say(buyer, "Makasih kak. Dibungkus pakai bubble wrap?");
  say(owner, "Iya, tiga lapis. Ini foto sebelum dikirim.", { answers: question });
  say(owner, "", { type: "image", media: part.items[0]?.product.pictures[0]?.path });
  say(buyer, "Mantap. Kalau ada apa-apa saya kabari di sini.");
  say(owner, "Chat saya di luar aplikasi saja ya", { isCensored: true });
  // `firstOrders` gives this receipt number, 7_100_000 + 1007, to the demo buyer's first parcel
  // under way. A row added before it in `bought` would shift the number.
  say(owner, "Cara cek resinya ada di https://kurir.test/lacak?resi=VL7101007, kak.");
}

function talkWithStore(chats: Chats, buyer: User, store: Store, now: number) {
  const chat = chats.store(buyer, store);
  const say = speaker(chats, chat, now - 3 * HOUR);
  say(buyer, "Halo, barangnya ready semua?");
  say(store.owner, `Halo kak, selamat datang di ${store.name}. Yang ada di etalase ready semua ya.`);
  say(buyer, "Kalau beli tiga bisa digabung ongkirnya?");
  say(store.owner, "Bisa, kak. Masukkan ke keranjang dulu, nanti dikirim satu paket.");
}

/** Adds this number of messages to the chat. The last message is a few minutes old. */
export function talkALot(chats: Chats, chat: Chat, talkers: readonly [User, User], lines: number) {
  // For 3 lines, this is 28 minutes ago, and the messages end up 21, 14 and 7 minutes old.
  const start = Date.now() - (lines + 1) * 7 * MINUTE;
  const say = speaker(chats, chat, start);
  for (const talker of talkers) chat.agreed.add(talker);
  for (let line = 1; line <= lines; line++) {
    const words =
      line % 5 ? "Siap, kak." : "Barangnya sudah sampai dengan selamat dan sesuai foto, terima kasih banyak ya.";
    say(talkers[line % 3 ? 0 : 1], `${words} (${line})`);
  }
}

/** Returns a function that adds messages to the chat, each seven minutes after the one before. */
function speaker(chats: Chats, chat: Chat, start: number) {
  let at = start;
  return (from: User, text: string, about: Partial<ChatLine> = {}) => {
    at += 7 * MINUTE;
    return chats.say(chat, { from, text, at, ...about });
  };
}
