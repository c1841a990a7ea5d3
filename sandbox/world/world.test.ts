/*
 * Checks the size and variety of a generated world. The tests share one world and only read it, so
 * their order doesn't matter.
 */
import { expect, test } from "vitest";
import { categories, shelves } from "./categories";
import { createWorld } from "./world";

/**
 * A fixed time, because dates in the world are counted back from it. Months start at 0, so 4 is
 * May.
 */
const now = Date.UTC(2024, 4, 1);
const world = createWorld(now);
const all = [...world.products.values()];
const products = all.filter(({ isInStoreOnly }) => !isInStoreOnly);

test("creates 61 stores, 120 members and 2000 products for general lists, and the same product 1234 each time", () => {
  // Compares contents, since the second world consists of other objects.
  expect(createWorld(now).products.get(1234)).toEqual(world.products.get(1234));
  expect([products.length, world.stores.size, world.users.size]).toEqual([2000, 61, 120]);
});

test("gives each category with products its own id, and each product its own title", () => {
  for (const { category } of shelves) expect(categories.get(category.id)).toBe(category);
  // Includes the copies that are sold in one store only, whose titles differ by a suffix.
  expect(new Set(all.map(({ title }) => title)).size).toBe(all.length);
});

test("contains examples of special products, such as sold-out and discounted products", () => {
  // The winner below is compared by identity, so the buyer must come from the same world.
  const buyer = world.users.get(1);
  const examples = {
    "sold out": products.filter(({ stock, bidding }) => !stock && !bidding),
    "without pictures": products.filter(({ pictures }) => !pictures.length),
    "without a store": products.filter(({ store }) => !store),
    "with variants": products.filter(({ variants }) => variants),
    discounted: products.filter(({ discount }) => discount),
    "open to bids": products.filter(({ bidding }) => bidding && bidding.endsAt > now),
    "won by the buyer": products.filter(
      ({ bidding }) => bidding && bidding.endsAt < now && bidding.bids[0]?.bidder === buyer,
    ),
    "sold by the seller": products.filter(({ store }) => store?.owner.email === "penjual@velunda.test"),
  };
  // `kind` names the missing example when the check fails.
  for (const [kind, found] of Object.entries(examples)) expect(found.length, kind).toBeGreaterThan(0);
});
