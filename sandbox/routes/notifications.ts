/*
 * Tells members what needs their attention, as numbers for badges and as a list of tasks with
 * deadlines. `pendingOf` gathers the tasks from three sources: staff offers, complaints, and steps
 * of orders. The list route filters and renders them, while `counters` counts them together with
 * figures of its own from orders, chats, the cart and more. Nothing is stored here: the numbers
 * are worked out from the world at each call, so they follow any change at once.
 */
import { type Api, type ApiCall, member, ok } from "../api";
import { oneOf } from "../contract";
import { deadlineOf } from "../fulfilment";
import { placeIn, queueOf } from "../world/bidding";
import { deadlineOf as complaintDeadlineOf, complaintStages } from "../world/complaints";
import { consignmentsOf } from "../world/consignments";
import { isNewsTo } from "../world/discussions";
import { type Deal, dealsOf, stateOf } from "../world/orders";
import type { Bidding } from "../world/products";
import { timeText } from "../world/time";
import type { User } from "../world/users";
import { type PendingTask, pendingStatuses, storeOf } from "../world/world";

export function notificationRoutes(api: Api) {
  // The app sends this call as "/v1/v2/notification".
  api.get("/v2/notification", (c) => ok(counters(c)));
  api.get("/notification", (c) => ok(counters(c)));

  // Accepts "all" or one of the known statuses. Filtering keeps the order by deadline from
  // `pendingOf`.
  api.get("/feed/need_response/get", { query: { status: oneOf("all", ...pendingStatuses) } }, (c, asked) =>
    ok(
      pendingOf(c)
        .filter((task) => asked.status === "all" || task.status === asked.status)
        .map(({ id, product, status, isBuyer, expiresAt, isNews = false }) => ({
          id,
          product_id: product.id,
          name: product.title,
          status,
          expired_at: timeText(expiresAt),
          image_path: product.pictures[0]?.path ?? null,
          is_buyer: Number(isBuyer),
          is_notify: Number(isNews),
        })),
    ),
  );
}

/** The numbers on the app's badges and tiles. New features add their own numbers here. */
function counters(c: ApiCall) {
  const user = member(c);
  const { world } = c.var;
  const pending = pendingOf(c);
  const store = storeOf(world, user);
  // A member without a store has no consignments, so the numbers based on them are 0.
  const brought = store ? consignmentsOf(world, store) : [];
  // Counts tasks with any of the given statuses, so one tile can cover several of them.
  const waiting = (...statuses: PendingTask["status"][]) =>
    pending.filter(({ status }) => statuses.includes(status)).length;
  // Only paid orders are counted by the state of their parts. Unpaid ones are counted separately
  // below.
  const deals = dealsOf(world).filter(({ order }) => order.status === "paid");
  // Counts deals, each being one part of an order with its own store and state.
  const count = (own: (deal: Deal) => boolean, state: string) =>
    deals.filter((deal) => own(deal) && stateOf(deal.part) === state).length;
  const sold = ({ part }: Deal) => part.store.owner === user;
  const bought = ({ order }: Deal) => order.buyer === user;
  // Counts whole orders, because an order is paid for at once and not per part.
  const unpaid = [...world.orders.values()].filter(({ buyer, status }) => buyer === user && status === "unpaid");
  // Some figures appear under two keys, such as `penjualan` and `penjualan_siap_dikirim`, and have
  // to change together. `total_transaksi` adds up what the member has to act on: 1 order to pay, 2
  // to ship and 1 to finish make 4.
  return {
    notification_head: pending.length,
    penjualan: count(sold, "packing"),
    penjualan_siap_dikirim: count(sold, "packing"),
    penjualan_dalam_pengiriman: count(sold, "sending"),
    penjualan_pesanan_tiba: count(sold, "arrived"),
    pembelian: count(bought, "arrived"),
    pembelian_siap_dikirim: count(bought, "packing"),
    pembelian_dalam_pengiriman: count(bought, "sending"),
    pembelian_pesanan_tiba: count(bought, "arrived"),
    consign_chat: store ? world.chats.unread(world.chats.staff(store), user) : 0,
    os_chat: [...world.stores.values()].reduce(
      (total, one) => total + (one.isCertified ? world.chats.unread(world.chats.store(user, one), user) : 0),
      0,
    ),
    diskusi_produk: world.discussions.filter(isNewsTo(user)).length,
    pusat_komplain: waiting("complaint"),
    status_produk: waiting("change", "downprice", "return"),
    draft_produk: brought.filter(({ status }) => status === "draft").length,
    list_produk: brought.filter(({ status }) => status === "approve" || status === "inactive").length,
    etalase: [...world.showcases.values()].filter((showcase) => showcase.store === store).length,
    menunggu_pembayaran: unpaid.length,
    auction_queue: queueOf(user, world.products.values()).filter(({ bidding }) => mayGet(bidding, user)).length,
    total_transaksi: unpaid.length + count(sold, "packing") + count(bought, "arrived"),
    cart: world.cart.filter((line) => line.user === user).length,
    wishlist: world.wishes.filter((wish) => wish.user === user).length,
  };
}

/** Whether the member can pay now, or is waiting for their turn to pay. */
const mayGet = (bidding: Bidding | undefined, user: User) =>
  ["waiting", "toPay"].includes((bidding && placeIn(bidding, user)?.status) ?? "");

/**
 * The tasks that wait for the member: price offers from the staff, products to correct, complaints, and orders to pay,
 * to ship or to finish. Sorted by deadline.
 */
function pendingOf(c: ApiCall): (PendingTask & { isNews?: boolean })[] {
  const user = member(c);
  // Each deal gives one task or none; an empty array makes `flatMap` drop it.
  const steps = dealsOf(c.var.world).flatMap(({ order, part }): PendingTask[] => {
    // Someone who buys from their own store is treated as the buyer.
    const isBuyer = order.buyer === user;
    if (!isBuyer && part.store.owner !== user) return [];
    // Before payment the state of the order decides, afterwards that of the part.
    const state = order.status === "paid" ? stateOf(part) : order.status;
    // Picks the task by role. A paid part in state "packing" gives the seller "shipping" but the
    // buyer nothing, since states missing from the table yield `undefined`.
    const status = isBuyer
      ? ({ unpaid: "payment", arrived: "arrived" } as const)[String(state)]
      : ({ packing: "shipping" } as const)[String(state)];
    // Once a courier is booked, the seller has nothing left to do for the shipping.
    if (!status || (status === "shipping" && part.bookingCode)) return [];
    // The time to pay belongs to the order, other deadlines to the part. A part without a deadline
    // gets 24 hours from now, so that it can still be sorted.
    const expiresAt = status === "payment" ? order.expiresAt : (deadlineOf(part)?.at ?? Date.now() + 86_400_000);
    // Shows the first item on behalf of the whole part, and relies on a part having at least one.
    return [{ id: part.id, user, product: part.items[0]!.product, status, isBuyer, expiresAt }];
  });
  return [...offersTo(c, user), ...complaintsFor(c, user), ...steps].sort(
    (one, other) => one.expiresAt - other.expiresAt,
  );
}

/** Complaints that wait for the member, as buyer or as seller. */
function complaintsFor({ var: { world } }: ApiCall, user: User) {
  return dealsOf(world).flatMap(({ order, part }): PendingTask[] => {
    const { complaint } = part;
    // Tells whose turn it is at this stage. Without a complaint or a turn nobody gets a task.
    const turn = complaint && complaintStages[complaint.stage];
    const isBuyer = turn === "buyer";
    // A turn other than "buyer" goes to the owner of the store.
    if (!turn || user !== (isBuyer ? order.buyer : part.store.owner)) return [];
    const { product } = part.items[0]!;
    return [{ id: part.id, user, product, status: "complaint", isBuyer, expiresAt: complaintDeadlineOf(complaint) }];
  });
}

/** Products for which the staff waits for the seller's answer. */
function offersTo({ var: { world } }: ApiCall, user: User) {
  const store = storeOf(world, user);
  if (!store) return [];
  return consignmentsOf(world, store).flatMap(({ product, status, approvedAt, endsAt = 0, isNews }) => {
    if (status !== "change" && status !== "return") return [];
    // A change asked for after the approval is shown as "downprice", an earlier one as "change".
    const asked: PendingTask["status"] = status === "change" && approvedAt ? "downprice" : status;
    // The id is that of the product, whereas tasks from orders and complaints carry the id of the
    // part.
    return [{ id: product.id, user, product, status: asked, isBuyer: false, expiresAt: endsAt, isNews }];
  });
}
