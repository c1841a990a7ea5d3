/*
 * Runs `storeTitle` for a certified store, for two that are not certified and for one without a
 * name.
 */
import { expect, test } from "vitest";
import { storeTitle } from "./storeTitle";

test.each([
  ["Toko Maju Jaya", 1, "Toko Maju Jaya"],
  ["Toko Maju Jaya", 0, "Toko"],
  ["Maju", null, "Maju"],
  [null, 0, ""],
])("shows the store %s with isCertified = %s as '%s'", (name, isCertified, title) => {
  expect(storeTitle({ name, isCertified })).toBe(title);
});
