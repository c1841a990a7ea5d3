/*
 * Checks the text helpers for names, searches, messages and email addresses, mostly at their
 * edges: missing text, stray spaces, very long gaps and length limits.
 */
import { expect, test } from "vitest";
import {
  containsEmoji,
  isValidEmail,
  maskName,
  matchesSearch,
  takeFirstWords,
  titleCaseWords,
  withoutGaps,
} from "./texts";

// Splitting at each space leaves an empty word between two spaces, and joining restores the gap.
test("titleCaseWords keeps double spaces", () => {
  expect(titleCaseWords("2 HARI  lalu")).toBe("2 Hari  Lalu");
});

// Empty words are dropped before counting, so a leading space doesn't use up the count.
test.each([
  [null, 2, "-"],
  ["", 2, ""],
  ["Budi", 2, "Budi"],
  ["Budi   Santoso Wijaya", 2, "Budi Santoso"],
  [" Budi Santoso", 1, "Budi"],
])("takeFirstWords(%o, %d) is %o", (text, count, words) => expect(takeFirstWords(text, count)).toBe(words));

// A word shows its length minus one, but at least 1 and at most 4 letters: "Santoso" keeps 4 of 7.
test.each([
  [null, "-"],
  ["A Al Ali Budi Sari", "A A* Al* Bud* Sar*"],
  ["Santoso Wijaya ", "Sant*** Wija**"],
])("maskName(%o) is %o", (text, masked) => expect(maskName(text)).toBe(masked));

test.each([
  ["", true],
  ["bandung ", true],
  ["Kab. Ban", true],
  ["bandungan", false],
])("matchesSearch: a search for %j finds “Kab. Bandung”: %o", (typed, isFound) =>
  expect(matchesSearch("Kab. Bandung", typed)).toBe(isFound),
);

test("containsEmoji finds emoji and symbols such as ★, but none in names with accents, apostrophes or dashes", () => {
  for (const text of ["😀", "Jl. Melati 🏠", "❤", "★", "©", "…"]) expect(containsEmoji(text), text).toBe(true);
  for (const text of ["", "Jl. Melati No. 5/A", "é", "한", "Ma’ruf Al–Amin"])
    expect(containsEmoji(text), text).toBe(false);
});

// A gap shrinks from four line breaks on. The first one here has 80, while three breaks stay as
// they are, and so do spaces without breaks.
test("withoutGaps shortens a long gap to two empty lines, and keeps shorter gaps", () => {
  expect(withoutGaps(`Halo${"\r\n \n".repeat(40)}kak`)).toBe("Halo\n\n\nkak");
  expect(withoutGaps("Halo\n\n\nkak\n")).toBe("Halo\n\n\nkak\n");
  // must be fast, however long the gap is
  expect(withoutGaps(`${" ".repeat(500_000)}kak`)).toHaveLength(500_003);
});

test("isValidEmail accepts only valid addresses", () => {
  const valid = ["a@b.co", "budi.santoso+toko@mail.velunda.co.id", '"budi santoso"@velunda.id', "budi@[127.0.0.1]"];
  const invalid = [
    "",
    "budi",
    "@velunda.id",
    "budi@velunda",
    "budi@velunda.123",
    "budi..s@velunda.id",
    "a b@velunda.id",
  ];
  // These break the limits: 65 characters before the @ instead of 64, and 2 + 256 + 2 = 260 in all
  // instead of 254.
  const long = [`${"a".repeat(65)}@velunda.id`, `a@${"velunda.".repeat(32)}id`, "budi@-velunda.id", "budi@velunda.id "];
  for (const text of valid) expect(isValidEmail(text), text).toBe(true);
  for (const text of [...invalid, ...long]) expect(isValidEmail(text), text).toBe(false);
});
