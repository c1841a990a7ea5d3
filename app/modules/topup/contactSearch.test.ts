import { expect, test } from "vitest";
import { numbersOf, searchContacts } from "./contactSearch";
import { toInternationalPhoneNumber, toLocalNumber } from "./phoneNumbers";

const numbers = numbersOf([
  { name: "Ani", phoneNumbers: ["+62 812-1111"] },
  { name: "Budi", phoneNumbers: ["021 555", "0812333"] },
  { name: "Daniel", phoneNumbers: ["0813444"] },
  { name: "Tanpa Nomor", phoneNumbers: [] },
  { name: "MARIANI", phoneNumbers: ["0857"] },
]);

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

test.each([
  ["+62 812-3456-7890", "081234567890", "6281234567890"],
  ["62812 3456 7890", "081234567890", "6281234567890"],
  ["0812-3456-7890", "081234567890", "6281234567890"],
  ["81234567890", "081234567890", "6281234567890"],
  ["+852 9123-4567", "+85291234567", "85291234567"],
  ["", "", ""],
])("converts %j to the local number %j and the international number %j", (stored, local, international) => {
  expect(toLocalNumber(stored)).toBe(local);
  expect(toInternationalPhoneNumber(stored)).toBe(international);
  expect(toInternationalPhoneNumber(local)).toBe(international);
});
