/*
 * Checks how the stored list of search words grows, shrinks and recovers from unusable content.
 * The tests share one store, so it is cleared before each of them.
 */
import { beforeEach, expect, test } from "vitest";
import { readSecureValue, StorageKey, writeSecureText } from "@/core/storage";
import { secureStore } from "@/platform/secureStore";
import { addRecentSearchKeyword, deleteRecentSearchKeyword, readRecentSearchKeywords } from "./recentKeywords";

beforeEach(() => secureStore.clear());
const keywords = async () => (await readRecentSearchKeywords()).map(({ keyword }) => keyword);

test("keeps search words as typed, without duplicates, in the order of their first search", async () => {
  // "KARTU NAGA" is dropped as a repeat, but "ps5 " and "ps5" both stay, because the comparison
  // ignores case and not spaces.
  for (const word of ["Kartu Naga", "ps5 ", "KARTU NAGA", "ps5", "🃏 <b>"]) await addRecentSearchKeyword(word);
  expect(await keywords()).toEqual(["Kartu Naga", "ps5 ", "ps5", "🃏 <b>"]);
});

test("keeps the words of all searches that are stored at the same time", async () => {
  const words = ["satu", "dua", "tiga"];
  // Starts all three before waiting. If each update read the list before the others had written,
  // words would be lost.
  await Promise.all(words.map(addRecentSearchKeyword));
  expect(await keywords()).toEqual(words);
});

test("deletes all entries of the same words, ignoring case", async () => {
  // Written directly, because `addRecentSearchKeyword` would not add the second "kartu".
  const stored = { last_search: [{ keyword: "Kartu" }, { keyword: "kartu" }, { keyword: "kartu naga" }] };
  await writeSecureText(StorageKey.lastSearch, JSON.stringify(stored));
  await deleteRecentSearchKeyword("KARTU");
  expect(await readSecureValue(StorageKey.lastSearch)).toEqual({ last_search: [{ keyword: "kartu naga" }] });
});

// Covers broken JSON, a wrong outer type, a list that is a number, a wrong entry and a missing
// list.
test.each(["{kaput", "[]", '{"last_search":7}', '{"last_search":[7]}', "{}"])(
  "starts a new list if the stored text is %s",
  async (text) => {
    await writeSecureText(StorageKey.lastSearch, text);
    expect(await keywords()).toEqual([]);
    await addRecentSearchKeyword("kartu");
    expect(await keywords()).toEqual(["kartu"]);
  },
);
