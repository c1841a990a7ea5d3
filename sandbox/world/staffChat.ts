/*
 * Turns the state of a seller's product into a card in the store's chat with the staff, and tells
 * whether such a card still waits for an answer. A card copies title, price and stock when it is
 * built, so it keeps the old values if the product changes later. `talkWithStaff` fills the first
 * chat in order: a fixed conversation, then cards for recent changes of state, and last the marks
 * of what each side has seen.
 */
import type { ChatLine, Chats } from "./chats";
import { type Consignment, consignmentsOf } from "./consignments";
import type { Store } from "./stores";
import { HOUR, MINUTE, timeText } from "./time";
import type { World } from "./world";

/**
 * Adds the card for the product's state, if there is one, to the seller's chat with the staff. An appeal is a card from
 * the seller.
 */
export function sayAboutProduct(chats: Chats, consignment: Consignment, at = Date.now()) {
  const said = cardAbout(consignment);
  if (!said) return;
  const { store, product, status } = consignment;
  const from = status === "appeal" ? store.owner : null;
  chats.say(chats.staff(store), { ...said, from, text: "", product: product.id, at });
}

function cardAbout(consignment: Consignment) {
  const { status, offer, approvedAt, endsAt, appealPrice } = consignment;
  const goods = goodsOf(consignment);
  // A missing `endsAt` becomes an explicit null, so the cards that spread `ends` always have the
  // key `end_at`.
  const ends = { end_at: endsAt ? timeText(endsAt) : null };
  switch (status) {
    // One state has two cards: "downprice" if the product was approved before, otherwise
    // "request". Both replace the product's own price with `offer.max`, or with 0 if there is no
    // offer.
    case "change":
      return { type: approvedAt ? "downprice" : "request", card: { ...goods, price: offer?.max ?? 0, ...ends } };
    case "return":
      return { type: "return", card: { ...goods, ...ends } };
    case "appeal":
      return { type: "appeal", card: { ...goods, appeal_price: appealPrice ?? goods.price, ...ends } };
    case "decline":
      return { type: "decline", card: { ...goods, note } };
    case "approve":
      return { type: "approve", card: goods };
    default:
      return undefined;
  }
}
const note = "Produk ini belum memenuhi Syarat & Ketentuan Velunda. Cek lagi foto dan keasliannya ya.";

const goodsOf = ({ product }: Consignment) => ({
  id: product.id,
  name: product.title,
  image_path: product.pictures[0]?.path ?? "",
  qty: product.stock,
  price: product.price,
});

/** Returns what the seller would earn with the product. */
export function estimateOf(consignment: Consignment) {
  const goods = goodsOf(consignment);
  // The fee is 5 %, rounded to whole rupiah: a price of 100,000 gives a fee of 5,000 and an
  // estimate of 95,000.
  const fee = Math.round(goods.price * 0.05);
  return { ...goods, fee, estimate: goods.price - fee };
}

/**
 * Whether a card no longer waits for an answer, because there is a newer message about the product, or because the
 * product's state has changed.
 */
export function isAnswered({ consignments, chats }: World, store: Store, { id, type, product = 0 }: ChatLine): boolean {
  // Both cards for the state "change" lead back to it. Types that are not listed here, such as
  // "decline" or "estimate", ask nothing and never count as answered.
  const asked = { request: "change", downprice: "change", return: "return", appeal: "appeal" }[type];
  if (!asked) return false;
  const isLast = !chats.staff(store).lines.some((line) => line.product === product && line.id > id);
  return !isLast || consignments.get(product)?.status !== asked;
}

/** Creates a seller's chat with the staff, which began before the sandbox started, with examples of most cards. */
export function talkWithStaff(world: World, store: Store, now: number) {
  const { chats } = world;
  const chat = chats.staff(store);
  const brought = consignmentsOf(world, store);
  const sold = brought.find(({ status, product }) => status === "approve" && product.stock > 0);
  const offered = brought.find(({ status }) => status === "change");
  const start = now - 60 * HOUR;
  // `at` comes after the spread, so the offset in minutes always sets the time, while `from` and
  // `text` are only defaults.
  const say = (line: Partial<ChatLine>, minutes: number) =>
    chats.say(chat, { from: null, text: "", ...line, at: start + minutes * MINUTE });
  say({ type: "start" }, 0);
  say(
    { type: "tnc", text: "Selamat datang di Velunda! Admin kami membalas setiap hari, pukul 09.00 sampai 21.00." },
    1,
  );
  const question = say({ from: store.owner, text: "Halo, kartu yang sudah PSA bisa dijual di sini?" }, 30);
  say({ text: "Bisa, kak. Upload foto depan, belakang, dan sertifikatnya ya.", answers: question }, 44);
  if (sold) {
    const product = sold.product.id;
    const goods = goodsOf(sold);
    say({ type: "product", card: goods, product }, 50);
    const order = [...world.orders.values()].flatMap(({ parcels }) => parcels).find((part) => part.store === store);
    if (order) say({ type: "invoice", card: { ...goods, invoice_id: `INV/VL/${order.id}` } }, 60);
  }
  if (offered) say({ type: "estimate", card: estimateOf(offered), product: offered.product.id }, 70);
  // `filter` makes a new array, so the `reverse` below, which works in place, leaves `brought` as
  // it is.
  const told = brought.filter(({ status, changedAt }) => status !== "approve" && changedAt > start);
  for (const one of told.reverse()) sayAboutProduct(chats, one, one.changedAt);
  // The seller has seen all but the last two lines, and the staff, whose key is null, has seen
  // everything. This must come after the last message.
  chat.seen.set(store.owner, chat.lines.at(-3)?.id ?? 0);
  chat.seen.set(null, chat.lines.at(-1)?.id ?? 0);
}
