import type { Consignment } from "../sandbox/world/consignments";
import { type Deal, dealsOf, stateOf } from "../sandbox/world/orders";
import type { Product } from "../sandbox/world/products";
import type { Showcase } from "../sandbox/world/showcases";
import { createWorld } from "../sandbox/world/world";

/** The data that the sandbox starts with. Each reset restores it. */
const world = createWorld();

/** Finds the first product of the sandbox that meets a condition. */
export function findProduct(wanted: (product: Product) => unknown): Product {
  const found = [...world.products.values()].find(wanted);
  if (!found) throw new Error("The sandbox has no such product");
  return found;
}

/** Finds the demo seller's first product that meets a condition. Drafts, rejected and sold-out products count, too. */
export function findConsignment(wanted: (brought: Consignment) => unknown): Consignment {
  const found = [...world.consignments.values()].find((one) => one.store.owner.id === 2 && wanted(one));
  if (!found) throw new Error("The demo seller has no such product");
  return found;
}

/** The first showcase of a store. */
export function showcaseOf(storeId: number): Showcase {
  const found = [...world.showcases.values()].find(({ store }) => store.id === storeId);
  if (!found) throw new Error("The sandbox has no such showcase");
  return found;
}

/**
 * Finds the first order of the sandbox that meets a condition. `part.id` is the order's id in the app. The demo buyer
 * is member 1, the demo seller member 2.
 */
export function findOrder(
  wanted: (deal: Deal & { state: ReturnType<typeof stateOf>; isRated: boolean }) => unknown,
): Deal {
  const found = dealsOf(world).find((deal) => {
    const isRated = world.reviews.some(({ order }) => order === deal.part);
    return wanted({ ...deal, state: stateOf(deal.part), isRated });
  });
  if (!found) throw new Error("The sandbox starts with no such order. Its orders are in sandbox/world/firstOrders.ts");
  return found;
}
