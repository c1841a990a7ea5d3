/*
 * Builds the orders that the sandbox contains from the beginning. `firstOrders` sorts the products
 * into shelves, describes each purchase as a short tale of state, age, buyer and product, and lets
 * `earlierOrder` turn the tale into an order whose steps are dated back from `now`. Top-ups have
 * no parcels and take their own path through `earlierTopups`. Many people and goods are picked by
 * position, so the sequence of the maps and rows decides who bought what, and the order ids follow
 * from the rows too.
 */
import { sum } from "../sum";
import { type ComplaintStage, exchange, fullRefund, usualComplaint } from "./complaints";
import { allCouriers } from "./couriers";
import { exampleAccount } from "./games";
import { type Order, type OrderState, type StoreOrder, storeOrderOf } from "./orders";
import { paymentMethods } from "./paymentMethods";
import type { Product } from "./products";
import { HOUR } from "./time";
import { costOf, type TopupCategory } from "./topups";
import type { User } from "./users";
import type { Address } from "./world";

/**
 * The fixed positions below need at least 28 users, since `strangers[22]` counts from after the
 * first five, as well as 21 certified products and seven top-up categories. User 1, user 2 and
 * address 1 have to exist.
 */
interface Town {
  users: ReadonlyMap<number, User>;
  products: ReadonlyMap<number, Product>;
  addresses: ReadonlyMap<number, Address>;
  topups: readonly TopupCategory[];
  now: number;
}

/** An order from before the sandbox started: its state, and for how many hours it has had this state. */
interface Tale {
  state: OrderState | "unpaid";
  hours: number;
  buyer: User;
  product: Product;
  /** Missing for game accounts and items. */
  courier?: string;
  /**
   * Laid over the store's part last, so it wins over computed fields such as the receipt number.
   */
  about?: Partial<StoreOrder>;
  /** More products from the same store. */
  others?: Product[];
  /** The solution that the buyer wants, and the stage of the complaint. */
  complaint?: { solution: number; stage: ComplaintStage };
}

/**
 * Creates the orders from before the sandbox started: every state for the demo buyer, every state from `packing` on for
 * the demo seller, and a long history for the collector. They don't change until a member or tester acts, or a deadline
 * passes.
 */
export function firstOrders({ users, products, addresses, topups, now }: Town): Order[] {
  const [buyer, seller] = [users.get(1)!, users.get(2)!];
  const collector = [...users.values()].find(({ email }) => email === "kolektor@velunda.test")!;
  const strangers = [...users.values()].slice(5);
  // A user without an address gets a copy of address 1, which supplies the district, while
  // `strangersHome` replaces the id and the person.
  const homeOf = (user: User) =>
    [...addresses.values()].find((address) => address.user === user) ?? {
      ...addresses.get(1)!,
      ...strangersHome(user),
    };

  const all = [...products.values()].filter(({ store, pictures }) => store && pictures.length);
  const own = all.filter(({ store }) => store!.owner === seller);
  // The collector's own products are left out because the collector buys from this shelf too.
  const foreign = all.filter(({ store }) => store!.owner !== seller && store!.owner !== collector);
  const goodsIn = (shelf: Product[], isCertified = false) =>
    shelf.filter(({ game, bidding, store }) => !game && !bidding && store!.isCertified === isCertified);
  const gameIn = (shelf: Product[], sells: "Akun" | "Item") => shelf.find(({ game }) => game?.sells === sells)!;
  const [plain, certified, wares] = [goodsIn(foreign), goodsIn(foreign, true), goodsIn(own)];

  const pair = neighbours(certified);

  const tales: Tale[] = [
    ...bought.map(([state, hours, courier, about], index) => {
      const isCertified = state === "confirming" || index === 0;
      // Both shelves are read at the row's own index, so no two rows share a product: row 0 takes
      // `certified[0]`, row 1 `plain[1]` and row 11 `certified[11]`.
      const product = (isCertified ? certified : plain)[index]!;
      return { state, hours, buyer, product, courier, about };
    }),
    {
      state: "confirming",
      hours: 1,
      buyer,
      product: all.find(({ bidding }) => bidding?.buyer === buyer)!,
      courier: reg,
    },
    { state: "arrived", hours: 3, buyer, product: gameIn(foreign, "Akun"), about: { account: exampleAccount } },
    { state: "packing", hours: 1, buyer, product: gameIn(foreign, "Item"), about: { answers: exampleAnswers } },

    ...sold.map(([state, hours, courier, about], index) => {
      return { state, hours, buyer: strangers[index]!, product: wares[index]!, courier, about };
    }),
    { state: "packing", hours: 2, buyer: strangers[20]!, product: gameIn(own, "Akun") },
    {
      state: "packing",
      hours: 1,
      buyer: strangers[21]!,
      product: gameIn(own, "Item"),
      about: { answers: exampleAnswers },
    },

    ...Array.from({ length: 500 }, (_, index): Tale => {
      // Indexes 4, 13, 22 and so on are declined, 56 of the 500. The orders ended one day apart,
      // the latest 200 hours ago and the oldest 12,176 hours, about 507 days.
      const state = index % 9 === 4 ? "declined" : "finished";
      return {
        state,
        hours: 200 + index * 24,
        buyer: collector,
        product: plain[(index * 3) % plain.length]!,
        courier: reg,
      };
    }),

    // An order of two products from one certified store, for a complaint about one of them, and complaints that have
    // already begun.
    {
      state: "arrived",
      hours: 6,
      buyer,
      product: pair[0],
      others: [pair[1]],
      courier: reg,
    },
    {
      state: "complained",
      hours: 44,
      buyer,
      product: certified[20]!,
      courier: reg,
      complaint: { solution: exchange, stage: "toReturn" },
    },
    {
      state: "complained",
      hours: 30,
      buyer: strangers[22]!,
      product: wares[20 % wares.length]!,
      courier: reg,
      complaint: { solution: fullRefund, stage: "fined" },
    },
  ];
  const collectors: Tale = { state: "sending", hours: 40, buyer: collector, product: plain[9]!, courier: reg };
  // The 536 tales take the ids 1001 to 1536, and the top-ups start at 2001, so more than 1,000
  // tales would collide with them.
  return [
    earlierOrder(collectors, { id: 1, now, address: homeOf(collector) }),
    ...tales.map((tale, index) => earlierOrder(tale, { id: 1_001 + index, now, address: homeOf(tale.buyer) })),
    ...earlierTopups(buyer, topups, now),
  ];
}

/** Returns two products from the same store. */
function neighbours(products: readonly Product[]): [Product, Product] {
  for (const one of products) {
    const other = products.find((two) => two !== one && two.store === one.store);
    if (other) return [one, other];
  }
  throw new TypeError("No store sells two things");
}

/**
 * Has to stay above `bought` and `sold`, which read it while the module loads.
 */
const reg = "lintas:reg";
type Row = [state: Tale["state"], hours: number, courier: string, about?: Partial<StoreOrder>];

/** Orders of the demo buyer. The first and those in the state `confirming` are from certified stores. */
const bought: Row[] = [
  ["finished", 400, reg],
  ["finished", 900, reg],
  ["finished", 30, reg],
  ["declined", 200, reg, { reason: "Barang rusak saat dikemas." }],
  ["complained", 60, reg],
  ["arrived", 20, reg],
  ["sending", 30, reg],
  ["sending", 1, "nusantara:cargo"],
  ["sending", 2, "gosend:instant", { bookingCode: "GK-11-4827" }],
  ["sending", 5, "deliveree:van", { bookingCode: "DLV-90213" }],
  ["packing", 5, reg],
  ["confirming", 4, reg, { cancelRequest: "PENDING" }],
  ["confirming", 2, reg],
  ["unpaid", 1, reg],
];

/** Sales of the demo seller's store. */
const sold: Row[] = [
  ["finished", 800, reg],
  ["finished", 500, reg, { wonBy: { way: "snatch", bonus: 75_000 } }],
  ["finished", 120, "gosend:sameday", { bookingCode: "GK-11-3301" }],
  ["declined", 300, reg],
  ["complained", 40, reg],
  ["arrived", 10, reg],
  ["sending", 26, reg],
  ["sending", 2, "gosend:instant", { bookingCode: "GK-11-9002" }],
  ["packing", 20, reg, { wonBy: { way: "auction", bonus: 120_000 } }],
  ["packing", 16, "deliveree:van"],
  ["packing", 12, "gosend:instant"],
  ["packing", 9, "sahabat:reg", { bookingCode: "SP-7730-1182" }],
  ["packing", 6, "sahabat:reg"],
  ["packing", 3, reg],
];

const exampleAnswers = new Map([
  ["user_id", "8127734"],
  ["server", "Asia 2"],
]);

const method = (wanted: string) => paymentMethods.find(({ code }) => code === wanted)!;
const strangersHome = (user: User) => ({
  id: 9_000 + user.id,
  user,
  recipient: user.name,
  phone: user.phone ?? "",
  isPrimary: true,
});

function earlierOrder(tale: Tale, { id, now, address }: { id: number; now: number; address: Address }): Order {
  const { state, hours, buyer, product, about } = tale;
  const before = state === "unpaid" ? [] : way[state];
  // The last step is `hours` old, and each earlier one 20 hours older: an order that arrived 20
  // hours ago was sent 40 and packed 60 hours ago.
  const steps = before.map((step, index) => ({
    state: step,
    at: now - (hours + (before.length - 1 - index) * 20) * HOUR,
  }));
  // The payment follows an hour after the creation, as `paidAt` is the time of the first step. An
  // unpaid order has no steps and counts from `hours` instead: with 1 hour, it was created 2 hours
  // ago.
  const createdAt = (steps[0]?.at ?? now - hours * HOUR) - HOUR;
  // The price ignores the parcel's weight and distance, and the arrival counts from the order's
  // creation. A tale without a courier finds none, which also leaves the order without an address.
  const courier = allCouriers(createdAt).find(({ code }) => code === tale.courier);
  const items = [product, ...(tale.others ?? [])].map((one) => ({ product: one, quantity: 1, price: one.price }));
  const parcel = { store: product.store!, items, courier };
  const isSent = steps.some((step) => step.state === "sending");
  // `storeOrderOf` returns empty steps, so it has to be spread before `steps`. For order 1001, the
  // part's id is 50_000 + 1001 * 50 = 100_050.
  const part: StoreOrder = {
    ...storeOrderOf({ ...parcel, insurance: 0, woodPacking: 0 }, id, 0),
    steps,
    receiptNumber: isSent ? `VL${7_100_000 + id}` : undefined,
    ...about,
  };
  const payment = method(state === "unpaid" ? "ALFAMART" : "BCA_VA");
  // The sum can ignore quantities because each item above has a quantity of 1.
  const amount = sum(items, ({ price }) => price);
  const order: Order = {
    id,
    kind: "product",
    buyer,
    address: courier && address,
    parcels: [part],
    amount,
    method: payment,
    methodFee: payment.fee,
    fromWallet: 0,
    due: amount + (courier?.price ?? 0) + payment.fee,
    code: `pesanan-${id}`,
    status: state === "unpaid" ? "unpaid" : "paid",
    createdAt,
    expiresAt: createdAt + payment.patience,
    paidAt: steps[0]?.at,
  };
  // Follows the order's creation because `usualComplaint` takes the whole deal. `order.parcels`
  // holds this same `part` object, so the complaint set here shows up in the order.
  if (state === "complained") {
    const { solution = fullRefund, stage = "asked" } = tale.complaint ?? {};
    const at = steps.at(-1)!.at;
    part.complaint = { ...usualComplaint({ order, part }, solution, at), stage };
    if (stage !== "asked") part.complaint.agreedAt = at + HOUR;
  }
  return order;
}

/** For each state, the states that an order created here has had so far. */
const way: Record<OrderState, OrderState[]> = {
  confirming: ["confirming"],
  packing: ["packing"],
  sending: ["packing", "sending"],
  arrived: ["packing", "sending", "arrived"],
  complained: ["packing", "sending", "arrived", "complained"],
  finished: ["packing", "sending", "arrived", "finished"],
  declined: ["packing", "declined"],
};

/** Creates a top-up in each state. All but the unpaid top-up were paid from the wallet. */
function earlierTopups(buyer: User, topups: readonly TopupCategory[], now: number): Order[] {
  const states = ["unpaid", "processing", "failed", "returned", "completed"] as const;
  return states.map((state, index) => {
    // Uses the categories at 0, 1, 2, 3 and 6 and the first product of each, so none of these may
    // be empty.
    const category = topups[[0, 1, 2, 3, 6][index]!]!;
    const product = category.products[0]!;
    const amount = costOf(product);
    const payment = method(state === "unpaid" ? "MANDIRI" : "BALANCE");
    // In the order of `states`, the top-ups are 2, 32, 62, 92 and 122 hours old.
    const createdAt = now - (index * 30 + 2) * HOUR;
    // The wallet covers a paid top-up in full, which leaves nothing due, while the unpaid one owes
    // its price plus the fee. Without parcels there are no steps, so the state is kept in
    // `topupState`, which is undefined until the payment.
    return {
      id: 2_001 + index,
      kind: "topup_and_voucher",
      buyer,
      parcels: [],
      topup: { ...product, category, recipient: category.type === "pulsa" ? buyer.phone! : "8127734" },
      topupState: state === "unpaid" ? undefined : state,
      amount,
      method: payment,
      methodFee: payment.fee,
      fromWallet: state === "unpaid" ? 0 : amount,
      due: state === "unpaid" ? amount + payment.fee : 0,
      code: `topup-${2_001 + index}`,
      status: state === "unpaid" ? "unpaid" : "paid",
      createdAt,
      expiresAt: createdAt + payment.patience,
      paidAt: state === "unpaid" ? undefined : createdAt,
    };
  });
}
