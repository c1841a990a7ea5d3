/*
 * Reshapes a few stores of a finished world into special cases. It needs the stores, users,
 * products, consignments and reviews to exist already, because it edits or copies them.
 */
import { weekOf } from "./stores";
import { DAY, HOUR } from "./time";
import type { World } from "./world";

/** The ids of example stores, one of each kind. */
export const storeExamples = { ordinary: 1, certified: 9, vast: 4, closedToday: 5, isNew: 13, empty: 61 };

/** Makes each example store fit its key in `storeExamples`. */
export function bringStoreExamples(world: World, now: number) {
  const { stores, products, consignments, users } = world;
  // Counts weekdays from Monday as 0, in Jakarta time: a Wednesday is 3 for `getUTCDay`, and (3 +
  // 6) % 7 = 2.
  const today = (new Date(now + 7 * HOUR).getUTCDay() + 6) % 7;
  const closedToday = stores.get(storeExamples.closedToday)!;
  closedToday.hours = weekOf(closedToday.id, today);

  const fresh = stores.get(storeExamples.isNew)!;
  Object.assign(fresh, { openedAt: now - DAY / 2, rating: 0, reviews: 0 });
  world.reviews = world.reviews.filter(({ store }) => store !== fresh);
  const { empty: id } = storeExamples;
  const owner = users.get(70)!;
  owner.hasUnverifiedPhone = true;
  const picture = `/toko/${encodeURIComponent(owner.name)}.svg`;
  stores.set(id, { ...fresh, id, owner, name: owner.name, picture, description: "", hours: [], deliveries: [] });

  const vast = stores.get(storeExamples.vast)!;
  // Starts above the ids of both maps, so that no copy takes the id of a consignment.
  let last = Math.max(...products.keys(), ...consignments.keys());
  // Loops over an array, because the loop adds to the map and would otherwise never end.
  for (const product of [...products.values()]) {
    last += 1;
    products.set(last, {
      ...product,
      id: last,
      title: `${product.title} Grosir`,
      store: vast,
      city: vast.city,
      isInStoreOnly: true,
      variants: undefined,
      bidding: undefined,
      approvedAt: now - 130 * DAY - last * 1000,
    });
  }
}
