/*
 * Checks which link is found in a text, and that the parts around it still add up to the whole
 * text.
 */
import { expect, test } from "vitest";
import { findLink } from "./chatLinks";

test.each([
  ["Cek https://kurir.test/lacak?resi=7, kak.", "https://kurir.test/lacak?resi=7"],
  ["https:// lalu (https://velunda.test/a_b).", "https://velunda.test/a_b"],
  ["Dua: https://satu.test https://dua.test", "https://satu.test"],
  ["HTTPS://VELUNDA.TEST/Promo", "HTTPS://VELUNDA.TEST/Promo"],
  ["http://velunda.test javascript:https://x", ""],
  ["https://velunda.test@jahat.test/masuk", ""],
  ["https://:velunda.test@jahat.test/masuk", ""],
  ["https://localhost/admin", ""],
  [`https://velunda.test/${"a".repeat(2_000)}`, ""],
  ["Tanpa link", ""],
  // many dots must not slow down the search
  [`https://velunda.test${".".repeat(500_000)}kak`, ""],
])("finds the link $1 in the text $0 (empty if there is no valid link)", (text, link) => {
  const found = findLink(text);
  expect(found.shown).toBe(link);
  expect(found.before + found.shown + found.after).toBe(text);
});
