/*
 * Runs product search from a query string to the list of products: the contract reads the query,
 * readProductSearch turns it into a search, and that is applied to the products of a created
 * world. Most expected results are computed with plain filters over the same products, so the
 * tests depend on that world having products that fit.
 */
import { HonoRequest } from "hono/request";
import { describe, expect, test } from "vitest";
import { readGiven } from "./contract";
import { productQuery, readProductSearch } from "./productQuery";
import type { Product } from "./world/products";
import { searchProducts } from "./world/search";
import { createWorld } from "./world/world";

/**
 * Products with isInStoreOnly are left out before the search, so neither the results nor the
 * expected sets contain them.
 */
const products = [...createWorld().products.values()].filter(({ isInStoreOnly }) => !isInStoreOnly);
const search = async (query: string) => {
  const request = new HonoRequest(new Request(`http://localhost/?${query}`));
  const { given } = await readGiven({ query: productQuery }, request);
  return searchProducts(products, readProductSearch(given));
};

/**
 * Each query comes with an independent check of which products fit. The search must find all of these and no others.
 */
test.each<[string, (product: Product) => boolean]>([
  ["min=150000.0&max=500000", ({ price }) => price >= 150_000 && price <= 500_000],
  ["category_id=50", ({ title }) => title.startsWith("Kartu Pokemon")],
  ["category_id=3", ({ category }) => [50, 31, 32, 33].includes(category.id)],
  ["condition=2", ({ condition }) => condition === 2],
  ["rating=4", ({ rating }) => rating >= 4],
  ["registered=1", ({ store }) => store?.owner.identity === 1],
  ["registered=0", ({ store }) => store?.owner.identity !== 1],
  ["type=instant", ({ store }) => !!store && store.deliveries.includes("instant")],
  ["curated=0&is_certified=0&min=0", () => true],
  ["is_certified=1", ({ store }) => store?.isCertified === true],
  ["curated=1", ({ isCurated }) => isCurated],
  ["store_id=4", ({ store }) => store?.id === 4],
  ["sort_price=ready", ({ stock }) => stock > 0],
  ["filter=soldout", ({ stock }) => stock === 0],
  ["search=  ", () => true],
])("%s finds exactly the products that fit", async (query, fits) => {
  // The first expectation keeps a row from passing when nothing fits at all. Sets are compared
  // because order doesn't matter here.
  const found = await search(query);
  expect(found.length).toBeGreaterThan(0);
  expect(new Set(found)).toEqual(new Set(products.filter(fits)));
});

test("combines filters: trading cards up to Rp500.000 in Bandung", async () => {
  // The id is looked up in the products. The query adds 9999 after it, so region has to accept
  // several ids separated by a comma.
  const bandung = products.find(({ city }) => city.type === "Kota" && city.name === "Bandung")?.city.id;
  const found = await search(`search=kartu&category_id=3&max=500000&region=${bandung},9999&sort_price=lowprice`);
  expect(found.length).toBeGreaterThan(5);
  for (const { category, price, city } of found)
    expect([category.parent?.id, price <= 500_000, city.name]).toEqual([3, true, "Bandung"]);
});

// An impossible range, a search without letters, an unknown word and an unknown category give an
// empty list, not an error.
test.each(["min=900000&max=100", "search=🎮", "search=tidakadayangbegini", "category_id=999"])(
  "%s finds nothing",
  async (query) => {
    expect(await search(query)).toEqual([]);
  },
);

describe("words", () => {
  test("match the beginning of any word, and ignore case, accents and punctuation", async () => {
    const expected = products.filter(({ title }) => title.startsWith("Kartu Pokemon Naga"));
    // The words may come in any order, and "poke" is enough to find "Pokemon".
    for (const words of ["NAGA pokémon", "poke, naga!", "naga (Pokemon) kartu"]) {
      expect(new Set(await search(`search=${words}`)), words).toEqual(new Set(expected));
    }
  });

  test("can be the name of a city", async () => {
    const cities = (await search("search=kartu bandung")).map(({ city }) => city.name);
    expect(new Set(cities)).toEqual(new Set(["Bandung", "Bandung Barat"]));
  });

  test("rank a product higher when they are in its title than when they are in its category", async () => {
    const found = (await search("search=konsol")).map(({ title }) => title.startsWith("Konsol"));
    // The last title that begins with the word must stand before the first that doesn't. If all of
    // them did, indexOf would give -1 and the test would fail, so it needs both sorts.
    expect(found.lastIndexOf(true)).toBeLessThan(found.indexOf(false));
  });
});

test.each<[string, (product: Product) => number | string, 1 | -1]>([
  ["sort_price=newest", ({ approvedAt }) => approvedAt, -1],
  ["orderBy=DESC", ({ approvedAt }) => approvedAt, -1],
  ["sort_price=highprice", ({ price }) => price, -1],
  ["filter=lowprice", ({ price }) => price, 1],
  ["search=kartu&sort_price=lowprice", ({ price }) => price, 1],
  ["sort_price=review", ({ rating }) => rating, -1],
  ["sort_price=best-seller", ({ sold }) => sold, -1],
])("%s returns the products in the expected order", async (query, value, direction) => {
  // A direction of -1 turns a descending order into an ascending one: prices 300 and 200 become
  // -300 and -200. One check then serves both directions, and products with equal values may come
  // in any order.
  const values = (await search(query)).map((product) => Number(value(product)) * direction);
  expect(values.length).toBeGreaterThan(100);
  expect(values).toEqual(values.toSorted((one, other) => one - other));
});
