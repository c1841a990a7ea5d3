/*
 * Checks how `typeCode` turns a field's changed text into the next code, for typed, deleted,
 * pasted and filled-in digits.
 */
import { expect, test } from "vitest";
import { typeCode } from "./codeEntry";

// Columns: name, code before the change, whole text of the field afterwards, expected code.
test.each([
  ["adds a digit", "12", "123", "123"],
  ["ignores letters", "12", "12a", "12"],
  ["keeps only the digits of a pasted text", "", "Kode: 123-456", "123456"],
  ["keeps the first six digits of a longer pasted text", "", "12345678", "123456"],
  ["deletes a digit", "123456", "12345", "12345"],
  ["starts a new code with the seventh digit", "123456", "1234567", "7"],
  ["replaces a complete code when another code is pasted behind it", "123456", "123456654321", "654321"],
  ["replaces a complete code when the phone fills in another code", "123456", "654321", "654321"],
])("%s", (_, code, text, next) => expect(typeCode(code, text)).toBe(next));
