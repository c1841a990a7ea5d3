import { sum } from "./sum";
import { exchange, fullRefund, isDelivery, usualComplaint, wishOf } from "./world/complaints";
import { exampleAccount } from "./world/games";
import { type Deal, dealsOf, type Order, type OrderState, type StoreOrder, stateOf } from "./world/orders";
import { earnPoints } from "./world/points";
import { takeFromStock } from "./world/products";
import { DAY } from "./world/time";
import type { User } from "./world/users";
import { moveMoney } from "./world/wallets";
import type { World } from "./world/world";

/** Moves an order to a new state, and pays out the money that is due in that state. */
export function moveOn(deal: Deal, state: OrderState) {
  const { order, part } = deal;
  if (stateOf(part) === state) return;
  part.steps.push({ state, at: Date.now() });
  part.seenBy.clear();
  if (part.cancelRequest === "PENDING" && state !== "packing") {
    part.cancelRequest = state === "declined" ? "APPROVED" : "REJECTED";
  }
  if (state === "sending") part.receiptNumber ??= `VL${part.id}${order.id}`;
  if (state === "arrived" && part.items[0]?.product.game?.sells === "Akun") part.account ??= exampleAccount;
  if (state === "complained") part.complaint ??= usualComplaint(deal);
  if (state === "finished") {
    const { buyer, seller } = sharesOf(part);
    const isRefund = isPaidBack(part);
    moveMoney(order.buyer, {
      amount: buyer,
      type: isRefund ? "full_refund" : "price_reduction",
      title: isRefund ? "Refund" : "Potongan Harga",
      description: `Penyelesaian komplain ${part.items[0]?.product.title ?? "pesanan"}`,
    });
    moveMoney(part.store.owner, {
      amount: seller,
      type: "success",
      title: "Penjualan",
      description: part.items[0]?.product.title ?? "Pesanan selesai",
    });
    if (!isRefund) {
      const [first] = part.items;
      earnPoints(order.buyer, goodsPriceOf(part), "Transaksi Pembelian Berhasil", first?.product.title ?? "");
      earnPoints(part.store.owner, goodsPriceOf(part), "Transaksi Penjualan Berhasil", first?.product.title ?? "");
    }
    if (part.complaint) part.complaint.stage = "ended";
  }
  if (state === "declined") {
    moveMoney(order.buyer, {
      amount: priceOf(part),
      type: "cancel",
      title: "Refund",
      description: "Pesanan dibatalkan",
    });
    for (const item of part.items) takeFromStock(item, -item.quantity);
  }
}

/**
 * Returns the state that follows when everybody is content. Undefined for orders that are unpaid or have ended, and for
 * complaints, which `Mediation` moves on.
 */
export function nextState(part: StoreOrder): OrderState | undefined {
  const state = stateOf(part);
  if (!state) return undefined;
  if (part.cancelRequest === "PENDING") return "declined";
  return state === "packing" && !part.courier ? "arrived" : usual[state];
}
const usual: Partial<Record<OrderState, OrderState>> = {
  confirming: "packing",
  packing: "sending",
  sending: "arrived",
  arrived: "finished",
};

/** The price that the buyer pays for one store's part of an order, without the payment fee. */
export const priceOf = (part: StoreOrder) =>
  goodsPriceOf(part) + (part.courier?.price ?? 0) + part.insurance + part.woodPacking;

export const goodsPriceOf = ({ items }: StoreOrder) => sum(items, ({ price, quantity }) => price * quantity);

/** Whether the marketplace books the courier. It then also pays the courier. */
export const isPickedUp = ({ courier }: StoreOrder) =>
  !!courier && (courier.isBooked || /^(gosend|deliveree)/.test(courier.code));

/** The marketplace's fee for each sold piece. */
export const consignFee = 2_000;

export function earningsOf(part: StoreOrder): number {
  const forwarded = isPickedUp(part) ? (part.courier?.price ?? 0) + part.insurance : 0;
  const fees = consignFee * sum(part.items, ({ quantity }) => quantity);
  return priceOf(part) - forwarded - fees + (part.wonBy?.bonus ?? 0);
}

/**
 * Returns the buyer's and the seller's share when an order is finished. The buyer's share is 0, unless they get money
 * back because of a complaint.
 */
export function sharesOf(part: StoreOrder): { buyer: number; seller: number } {
  const { complaint } = part;
  const earnings = earningsOf(part);
  if (!complaint || complaint.isWithdrawn) return { buyer: 0, seller: earnings };
  if (isDelivery(complaint)) return { buyer: priceOf(part), seller: 0 };
  const { solution, lines } = wishOf(complaint);
  if (solution === exchange) return { buyer: 0, seller: earnings };
  const isRefund = solution === fullRefund;
  const buyer = sum(lines, ({ item, quantity, reduction }) => quantity * (isRefund ? item.price : reduction));
  const fees = isRefund ? consignFee * sum(lines, ({ quantity }) => quantity) : 0;
  return { buyer, seller: earnings - buyer + fees };
}

/** Whether the buyer gets back the full price of the goods. */
export const isPaidBack = (part: StoreOrder) => sharesOf(part).buyer >= goodsPriceOf(part);

/**
 * When and how an order ends by itself: it is cancelled if the seller doesn't send the goods in time, and finished if
 * the buyer doesn't complain in time.
 */
export function deadlineOf({ steps }: StoreOrder): { at: number; state: "declined" | "finished" } | undefined {
  const last = steps.at(-1);
  if (last?.state === "confirming" || last?.state === "packing") return { at: last.at + 2 * DAY, state: "declined" };
  return last?.state === "arrived" ? { at: last.at + 3 * DAY, state: "finished" } : undefined;
}

/** Whether another member has just taken over the product of an order that was still waiting for its bidding. */
const isTakenOver = ({ order: { buyer }, part }: Deal) =>
  stateOf(part) === "confirming" &&
  part.items.some(
    ({ product: { bidding } }) => bidding?.buyer === buyer && ![undefined, buyer].includes(bidding.soldTo),
  );

export function endOverdueDeals(world: World) {
  for (const deal of dealsOf(world)) {
    // the buyer already has the money back, and the goods stay sold
    if (isTakenOver(deal)) deal.part.steps.push({ state: "declined", at: Date.now() });
    const deadline = deadlineOf(deal.part);
    if (deadline && deadline.at <= Date.now()) moveOn(deal, deadline.state);
  }
}

/**
 * Takes the next step of each order that has waited for `stepDelay` milliseconds, in place of sellers, couriers and
 * buyers. Leaves out steps of the demo accounts, which testers play, and orders that haven't changed since the sandbox
 * started. Returns the orders that moved on.
 */
export function actForOthers(world: World, stepDelay: number): readonly Deal[] {
  const moved: Deal[] = [];
  for (const deal of dealsOf(world)) {
    const next = nextState(deal.part);
    if (!next || !isDue(world, stepDelay, deal.part.steps.at(-1)?.at) || isPlayed(actorOf(deal))) continue;
    moveOn(deal, next);
    moved.push(deal);
  }
  return moved;
}

/**
 * Completes top-ups `stepDelay` milliseconds after their payment, and returns those that it has just completed. Leaves
 * out top-ups that were paid before the sandbox started.
 */
export function deliverTopups(world: World, stepDelay: number): readonly Order[] {
  const delivered = [...world.orders.values()].filter(
    ({ topupState, paidAt }) => topupState === "processing" && isDue(world, stepDelay, paidAt),
  );
  for (const order of delivered) order.topupState = "completed";
  return delivered;
}

const isDue = ({ openedAt }: World, stepDelay: number, since = Number.POSITIVE_INFINITY) =>
  since >= openedAt && since + stepDelay <= Date.now();

/** Returns the member whose turn it is, or undefined while a courier is on the way. */
function actorOf({ order, part }: Deal): User | undefined {
  const state = stateOf(part);
  if (state === "sending" || (state === "packing" && part.bookingCode)) return undefined;
  return state === "confirming" || state === "packing" ? part.store.owner : order.buyer;
}

/**
 * Whether this is one of the demo accounts that the README lists. The sandbox acts for all other members, including
 * those that a tester has registered.
 */
export const isPlayed = (user?: User) => !!user && (user.id <= 3 || user.email === "kolektor@velunda.test");
