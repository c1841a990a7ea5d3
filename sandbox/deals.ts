import { type ApiCall, member, Refusal } from "./api";
import { type Deal, dealsOf, type OrderState, stateOf } from "./world/orders";
import type { User } from "./world/users";

/** The order that the number in the path names, for one who has a part in it. To anybody else it does not exist. */
export function dealFor(c: ApiCall, role?: "buyer" | "seller"): Deal & { user: User } {
  const user = member(c);
  const id = Number(c.req.param("id"));
  const deal = dealsOf(c.var.world).find(({ part }) => part.id === id);
  const roles = { buyer: deal?.order.buyer, seller: deal?.order.status === "paid" ? deal.part.store.owner : undefined };
  if (deal && (role ? [roles[role]] : Object.values(roles)).includes(user)) return { ...deal, user };
  throw new Refusal(404, "Pesanan tidak ditemukan.");
}

/** Only an order that stands there can take the step. */
export function checkState({ order, part }: Deal, ...states: OrderState[]) {
  const state = order.status === "paid" ? stateOf(part) : undefined;
  if (state && states.includes(state)) return;
  throw new Refusal(422, "Status pesanan ini baru saja berubah. Cek lagi ya.");
}
