/*
 * Checks the prefix from `cityDisplayName`: "Kota" and null add none, and a type with "kab" in any
 * case becomes "Kab.".
 */
import { expect, test } from "vitest";
import { CityModel, cityDisplayName } from "./region.model";

test.each([
  ["Kota", "Bandung"],
  ["Kabupaten", "Kab. Bandung"],
  ["KAB", "Kab. Bandung"],
  ["Kota Administrasi", "Kota Administrasi Bandung"],
  [null, "Bandung"],
])("shows a place of type %s as '%s'", (type, label) => {
  expect(cityDisplayName(CityModel({ type, name: "Bandung" }))).toBe(label);
});
