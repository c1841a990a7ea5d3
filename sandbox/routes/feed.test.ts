/*
 * Checks the product feed by sending requests to a sandbox and comparing the answers with fixed
 * numbers, with each other or with `sandbox.world`. Each test starts with a new sandbox and a
 * signed-out `guest`, so views and openings recorded by one test don't reach the next. A test that
 * needs a member signs one in on the same sandbox.
 */
import { beforeEach, expect, test } from "vitest";
import { createSandbox, type Sandbox } from "../app";
import { Tester } from "../tester";

let sandbox: Sandbox;
let guest: Tester;
beforeEach(() => {
  sandbox = createSandbox();
  guest = new Tester(sandbox);
});

test("lists each found product exactly once across all pages of results, followed by an empty page", async () => {
  const ids: number[] = [];
  let page = 1;
  // Starts at 1 so that the first request is sent; the answer then raises it to the real number of
  // pages.
  let last = 1;
  for (; page <= last; page++) {
    const { data } = (await guest.get(`/feed?paginate=300&page=${page}&sort_price=newest`)).body;
    // With 300 ids collected, page 2 has to start at 301, so a gap or an overlap between pages
    // shows up here.
    expect(data).toMatchObject({ current_page: page, total: 2000, from: ids.length + 1 });
    ids.push(...data.data.map(({ id }: { id: number }) => id));
    expect(data.to).toBe(ids.length);
    last = data.last_page;
  }
  // 2000 products at 300 a page fill six pages and leave 200 for the seventh. `page` is 8 after
  // the loop, which makes the last request below the one past the end.
  expect(last).toBe(7);
  expect(new Set(ids).size).toBe(2000);
  expect((await guest.get(`/feed?paginate=300&page=${page}`)).body.data).toMatchObject({ data: [], from: 0, to: 0 });
});

test("lists the products that a member has opened, the latest first, and none for guests", async () => {
  const member = await new Tester(sandbox).signIn("penjual@velunda.test");
  // Opening 5 again moves it behind 9 instead of listing it twice.
  for (const id of [5, 9, 5, 12]) await member.get(`/feed/${id}`);
  await guest.get("/feed/public/20");
  const seen = async (who: Tester) =>
    (await who.get("/feed/last_seen")).body.data.data.map(({ id }: { id: number }) => id);
  expect(await seen(member)).toEqual([12, 5, 9]);
  expect(await seen(guest)).toEqual([]);
});

test("lets guests open a product only at the public path", async () => {
  expect((await guest.get("/feed/7")).body.message).toContain("ETA-401");
  expect((await guest.get("/feed/public/7")).body.data.store.name).toBe("Bagas Penjual");
  expect((await guest.get("/feed/public/99999")).status).toBe(404);
});

test("lists a variant for every combination of a product's options", async () => {
  const product = [...sandbox.world.products.values()].find(({ variants }) => variants);
  const { variants, product_variants } = (await guest.get(`/feed/${product?.id}/product-variant`)).body.data;
  // Turns each combination into text such as "3-8,4-11", or "false" where the chosen option
  // doesn't belong to the variant.
  const chosen = product_variants.map(
    ({ variant_options }: { variant_options: { variant_id: number; option_id: number }[] }) =>
      variants
        .map(({ id, options }: { id: number; options: { id: number }[] }) => {
          const option = variant_options.find(({ variant_id }) => variant_id === id)?.option_id;
          return options.some((one) => one.id === option) && `${id}-${option}`;
        })
        .join(),
  );
  expect(chosen.join()).not.toContain("false");
  // Expects exactly two variants: with 3 and 2 options there must be 6 different combinations.
  expect(new Set(chosen).size).toBe(variants[0].options.length * variants[1].options.length);
});

test("lists certified stores, or their products for `type=feed`, at the same path", async () => {
  const stores = (await guest.get("/feed/certified?page=1&sort_price=alphabetically")).body.data.data;
  const products = (await guest.get("/feed/certified?page=1&type=feed")).body.data.data;
  // `every` is true for an empty list, so the checks below would prove nothing without this one.
  expect([stores, products]).not.toContainEqual([]);
  expect(
    stores.every(
      (store: { is_certified: number; region_district: object }) => store.is_certified && store.region_district,
    ),
  ).toBe(true);
  expect(
    products.every((product: { is_certified: number; price: number }) => product.is_certified && product.price),
  ).toBe(true);
});

test("finds as many products for a location tile as the tile says", async () => {
  const [tile] = (await guest.get("/feed/search_top_by_location")).body.data;
  const found = await guest.get(`/feed?region=${tile.city_id.join()}&filter=ready`);
  expect(found.body.data.total).toBe(tile.total);
});
