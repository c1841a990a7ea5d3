import type { Dice } from "./dice";
import { type Deal, type StoreOrder, stateOf } from "./orders";
import type { Store } from "./stores";
import { DAY } from "./time";
import type { User } from "./users";

/** The review that one side of an order writes about the other. */
export interface Review {
  id: number;
  author: User;
  about: User;
  /** The role of the reviewed member in the order. */
  role: "buyer" | "seller";
  /** Missing in most reviews from before the sandbox started. */
  order?: StoreOrder;
  store?: Store;
  /** The number of stars. */
  rate: number;
  message: string;
  photos: string[];
  at: number;
  helped: Set<User>;
}

/**
 * Creates some reviews for every store, and more for the demo buyer and the demo seller. The demo buyer has already
 * reviewed two finished orders.
 */
export function firstReviews(
  dice: Dice,
  { stores, users, deals, now }: { stores: Iterable<Store>; users: readonly User[]; deals: Deal[]; now: number },
): Review[] {
  const [buyer, seller] = [users[0]!, users[1]!];
  const strangers = users.slice(5);
  const reviews: Review[] = [];
  const add = (about: User, role: Review["role"], more: Partial<Review> = {}) => {
    const rate = dice.pick([5, 5, 5, 4, 4, 3, 1]);
    reviews.push({
      id: reviews.length + 1,
      author: dice.pick(strangers),
      about,
      role,
      rate,
      message: dice.pick(rate > 3 ? praise : blame),
      photos: dice.chance(0.3) ? [`/produk/${dice.pick(["cards", "controller"])}/${dice.between(0, 7)}-1.svg`] : [],
      at: now - dice.between(1, 200) * DAY,
      helped: new Set(),
      ...more,
    });
  };
  for (const store of stores) {
    for (let count = store.owner === seller ? 45 : dice.between(1, 5); count > 0; count--) {
      add(store.owner, "seller", { store });
    }
  }
  for (let count = 14; count > 0; count--) add(buyer, "buyer");
  const finished = deals.filter(({ order, part }) => stateOf(part) === "finished" && order.buyer === buyer);
  for (const { order, part } of finished.slice(0, 2)) {
    add(part.store.owner, "seller", { author: order.buyer, order: part, store: part.store });
  }
  return reviews;
}

const praise = [
  "Barang sesuai deskripsi, packing aman banget.",
  "Respon cepat dan ramah. Recommended!",
  "Pengiriman kilat, terima kasih kak.",
  "Sudah langganan di sini, selalu memuaskan.",
  "",
];
const blame = ["Dus agak penyok waktu sampai.", "Pengiriman lama, tapi barangnya oke.", "Chat jarang dibalas."];
