/*
 * Checks the search by its number of results: case is ignored, a parent's name counts too, and
 * "mobil", which matches nothing, returns everything.
 */
import { expect, test } from "vitest";
import { searchCategory } from "./categorySearch";

const categories = [
  { name: "Kartu Pokemon", parentName: "Kartu Koleksi" },
  { name: "Sleeve & Binder", parentName: "Kartu Koleksi" },
  { name: "Action Figure", parentName: null },
];
test.each([
  ["", 3],
  ["POKEMON", 1],
  ["koleksi", 2],
  ["mobil", 3],
])("a search for %j shows %i of 3 categories", (query, count) =>
  expect(searchCategory(categories, query)).toHaveLength(count),
);
