/*
 * Checks that contacts become single numbers and that a search looks at both names and numbers.
 */
import { expect, test } from "vitest";
import { numbersOf, searchContacts } from "./contactSearch";

const numbers = numbersOf([
  { name: "Ani", phoneNumbers: ["+62 812-1111"] },
  { name: "Budi", phoneNumbers: ["021 555", "0812333"] },
  { name: "Daniel", phoneNumbers: ["0813444"] },
  { name: "Tanpa Nomor", phoneNumbers: [] },
  { name: "MARIANI", phoneNumbers: ["0857"] },
]);

// "ani" also finds Daniel and MARIANI, as case and position don't matter. "+62812" finds nothing,
// because the stored number has a space after "+62".
test.each([
  ["", ["+62 812-1111", "021 555", "0812333", "0813444", "0857"]],
  ["ani", ["+62 812-1111", "0813444", "0857"]],
  ["budi", ["021 555", "0812333"]],
  ["0812", ["0812333"]],
  ["+62 812", ["+62 812-1111"]],
  ["+62812", []],
])("a search for “%s” finds the numbers %o", (text, found) => {
  expect(searchContacts(numbers, text).map(({ number }) => number)).toEqual(found);
});
