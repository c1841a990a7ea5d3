import { expect, test } from "vitest";
import { localPhoneNumber, searchContacts } from "./contactSearch";

const contacts = [
  { name: "Ani", phoneNumbers: ["+62 812-1111"] },
  { name: "Budi", phoneNumbers: ["021 555", "0812333"] },
  { name: "Daniel", phoneNumbers: ["0813444"] },
  { name: "MARIANI", phoneNumbers: ["0857"] },
];

test.each([
  ["", "Ani Budi Daniel MARIANI"],
  ["ani", "Ani Daniel MARIANI"],
  ["0812", "Budi"],
  ["+62 812", "Ani"],
  ["+62812", ""],
])("“%s” finds %s", (text, found) => {
  expect(
    searchContacts(contacts, text)
      .map(({ name }) => name)
      .join(" "),
  ).toBe(found);
});

test.each([
  ["+62 812-3456-7890", "081234567890"],
  ["62812 3456", "628123456"],
  ["0812", "0812"],
])("%s is dialled as %s", (stored, dialled) => expect(localPhoneNumber(stored)).toBe(dialled));
