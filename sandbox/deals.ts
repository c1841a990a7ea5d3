import { type ApiCall, member, Refusal } from "./api";
import { type Deal, dealsOf, type OrderState, stateOf } from "./world/orders";
import type { User } from "./world/users";

/**
 * Returns the order with the id in the path if the member is its buyer or, once it is paid, its seller. `role` admits
 * only the buyer or only the seller. Other members get status 404, and guests 401.
 */
export function dealFor(c: ApiCall, role?: "buyer" | "seller"): Deal & { user: User } {
  const user = member(c);
  const id = Number(c.req.param("id"));
  const deal = dealsOf(c.var.world).find(({ part }) => part.id === id);
  const roles = { buyer: deal?.order.buyer, seller: deal?.order.status === "paid" ? deal.part.store.owner : undefined };
  if (deal && (role ? [roles[role]] : Object.values(roles)).includes(user)) return { ...deal, user };
  throw new Refusal(404, "Pesanan tidak ditemukan.");
}

/** Refuses the call unless the order is paid and in one of these states. */
export function checkState({ order, part }: Deal, ...states: OrderState[]) {
  const state = order.status === "paid" ? stateOf(part) : undefined;
  if (state && states.includes(state)) return;
  throw new Refusal(422, "Status pesanan ini baru saja berubah. Cek lagi ya.");
}
