import { type Deal, dealsOf, stateOf } from "../sandbox/world/orders";
import { createWorld } from "../sandbox/world/world";

const world = createWorld();

/**
 * The first order of the sandbox with what a journey needs: `part.id` is its number in the app, and each reset brings the
 * same ones. The demo buyer is member 1, the demo seller member 2.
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
