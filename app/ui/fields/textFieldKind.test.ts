/*
 * Checks how a typed or pasted text becomes a value, how the value is shown, and where the caret
 * goes when formatting changes the text.
 */
import { expect, test } from "vitest";
import { caretIn, readTyped, showTyped } from "./textFieldKind";

// Cents are dropped only behind a complete amount: "1,500,000.00" loses them, while "1.500.00",
// left after deleting a digit, keeps all its digits.
test.each([
  ["currency", "1.5000", "15000", "15.000"],
  ["currency", "Rp 1500000,-", "1500000", "1.500.000"],
  ["currency", "Rp1.500.000,00 ", "1500000", "1.500.000"],
  ["currency", "1,500,000.00", "1500000", "1.500.000"],
  ["currency", "1,500,000.00 IDR", "1500000", "1.500.000"],
  ["currency", "Rp1.500.000,00.", "1500000", "1.500.000"],
  ["currency", "1500000.00", "1500000", "1.500.000"],
  ["currency", "1.500.00", "150000", "150.000"],
  ["currency", "1.5,00", "1500", "1.500"],
  ["currency", "0050", "50", "50"],
  ["currency", "0", "0", "0"],
  ["currency", "abc", "", ""],
  ["numberOnly", "0812-3456 789a", "08123456789", "08123456789"],
  ["phone", "\u202a+852 9123-4567\u202c", "+85291234567", "+85291234567"],
  ["phone", "0812+345", "0812345", "0812345"],
  ["defaultType", " 1.500 a", " 1.500 a", " 1.500 a"],
  ["defaultType", "\u2066Sultan\u2069 #ID1\u200b", "Sultan #ID1", "Sultan #ID1"],
  ["password", "Rahasia1\u200b", "Rahasia1\u200b", "Rahasia1\u200b"],
  ["defaultType", "\u{1f469}\u200d\u{1f467}", "\u{1f469}\u200d\u{1f467}", "\u{1f469}\u200d\u{1f467}"],
] as const)("%s: typing %j gives %j and shows %j", (kind, typed, value, shown) => {
  expect(readTyped(kind, typed)).toBe(value);
  // Formats the expected value, not the typed text.
  expect(showTyped(kind, value)).toBe(shown);
});

// The digits behind the caret decide. In "10|50.000" there are five, and counting five back in
// "1.050.000" gives "1.0|50.000". A dot directly before that place stays behind the caret.
test.each([
  ["1.|50.000", "1|50.000"],
  ["10|50.000", "1.0|50.000"],
  ["1|250.000", "1|.250.000"],
  ["1.250.0007|", "12.500.007|"],
  ["|50.000", "|50.000"],
  ["0|50", "|50"],
  ["Rp 1.500|", "1.500|"],
])("formats %s as %s, where | is the caret", (typed, expected) => {
  const text = typed.replace("|", "");
  const shown = showTyped("currency", text);
  const caret = caretIn("currency", shown, text, typed.indexOf("|"));
  expect(`${shown.slice(0, caret)}|${shown.slice(caret)}`).toBe(expected);
});

test("keeps the caret after the same letter when an invisible character is removed", () => {
  // The three characters before the caret include the invisible one, so two remain: "Bu".
  expect(caretIn("name", "Budi", "\u200eBudi", 3)).toBe(2);
});

test("shows a saved name without its invisible characters, before the user types", () => {
  expect(showTyped("name", "\u200eBudi")).toBe("Budi");
});
