import { randomUUID } from "node:crypto";
import { Refusal } from "./api";
import { endOverdueDeals, moveOn } from "./fulfilment";
import { sum } from "./sum";
import { takeOver } from "./world/bidding";
import { type Order, type Parcel, type Purchase, storeOrderOf } from "./world/orders";
import { feeOf, refusalOf, wallet } from "./world/paymentMethods";
import { takeFromStock } from "./world/products";
import { costOf } from "./world/topups";
import type { User } from "./world/users";
import { moveMoney } from "./world/wallets";
import type { World } from "./world/world";

/**
 * Places an order: takes the goods from the stock and the wallet's share from the buyer's balance. Cancels the buyer's
 * earlier unpaid order with the same payment method. Callers have already checked that the goods can be sold and sent.
 */
export function placeOrder(world: World, { usesWallet, ...purchase }: Purchase): Order {
  const { buyer, method, parcels, topup, fined } = purchase;
  const items = itemsOf(parcels);
  const amount = topup ? costOf(topup) : (fined?.amount ?? sum(items, ({ price, quantity }) => price * quantity));
  const total =
    amount + sum(parcels, ({ courier, insurance, woodPacking }) => (courier?.price ?? 0) + insurance + woodPacking);

  const earlier = unpaidOrder(world, buyer, method.code);
  const balance = buyer.balance + (earlier?.fromWallet ?? 0);
  const fromWallet = usesWallet || method === wallet ? Math.min(balance, total) : 0;
  const rest = total - fromWallet;
  const refusal = rest ? refusalOf(method, rest) : undefined;
  if (refusal) throw new Refusal(422, refusal);
  if (fromWallet && !world.provenPins.delete(buyer)) throw new Refusal(422, "Masukkan PIN kamu untuk memakai saldo.");
  if (rest && method === wallet) throw new Refusal(422, "Saldo kamu tidak cukup. Pilih metode pembayaran lain ya.");

  if (earlier) cancelOrder(earlier);
  moveMoney(buyer, {
    amount: -fromWallet,
    type: "payment_balance",
    title: "Pembayaran",
    description: "Pembayaran pesanan dengan Saldo Velunda",
  });
  for (const item of items) takeFromStock(item, item.quantity);

  const now = Date.now();
  const methodFee = rest ? feeOf(method, rest) : 0;
  const id = world.nextOrder++;
  const order: Order = {
    ...purchase,
    parcels: parcels.map((parcel, place) => storeOrderOf(parcel, id, place)),
    id,
    code: randomUUID(),
    amount,
    methodFee,
    fromWallet,
    due: rest + methodFee,
    status: "unpaid",
    createdAt: now,
    expiresAt: now + method.patience,
  };
  world.orders.set(id, order);
  if (!rest) payOrder(order);
  return order;
}

/** Marks an order as paid. Returns false if it was already paid or cancelled. */
export function payOrder(order: Order): boolean {
  if (order.status !== "unpaid") return false;
  order.status = "paid";
  order.paidAt = Date.now();
  if (order.topup) order.topupState = "processing";
  for (const { product } of itemsOf(order.parcels)) takeOver(product, order.buyer);
  for (const part of order.parcels) {
    moveOn({ order, part }, part.store.isCertified && part.courier ? "confirming" : "packing");
  }
  return true;
}

/** Cancels an unpaid order: the goods return to the stock, and the money to the wallet. */
export function cancelOrder(order: Order) {
  if (order.status !== "unpaid") return;
  order.status = "cancelled";
  moveMoney(order.buyer, {
    amount: order.fromWallet,
    type: "balance_refund",
    title: "Pengembalian Saldo",
    description: "Pesanan dibatalkan sebelum dibayar",
  });
  for (const item of itemsOf(order.parcels)) takeFromStock(item, -item.quantity);
}

/** Cancels orders that were not paid in time, and ends orders whose seller or buyer has missed a deadline. */
export function passDeadlines(world: World) {
  for (const order of world.orders.values()) if (order.expiresAt <= Date.now()) cancelOrder(order);
  endOverdueDeals(world);
}

export const unpaidOrder = ({ orders }: World, user: User, method: string): Order | undefined =>
  [...orders.values()].find((one) => one.buyer === user && one.status === "unpaid" && one.method.code === method);

export const itemsOf = (parcels: readonly Parcel[]) => parcels.flatMap(({ items }) => items);
