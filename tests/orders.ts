import { type Deal, dealsOf, stateOf } from "../sandbox/world/orders";
import { createWorld } from "../sandbox/world/world";

const world = createWorld();

/**
 * Finds the first order of the sandbox that meets a condition. `part.id` is the order's id in the app. Each reset
 * restores the same orders. The demo buyer is member 1, the demo seller member 2.
 */
export function findOrder(
  wanted: (deal: Deal & { state: ReturnType<typeof stateOf>; isRated: boolean }) => unknown,
): Deal {
  const found = dealsOf(world).find((deal) => {
    const isRated = world.reviews.some(({ order }) => order === deal.part);
    return wanted({ ...deal, state: stateOf(deal.part), isRated });
  });
  if (!found) throw new Error("The sandbox has no such order");
  return found;
}
