/*
 * Checks how `typeCode` turns the old code and the new text of the field into the next code, for
 * typing, pasting, deleting and starting over.
 */
import { expect, test } from "vitest";
import { typeCode } from "./codeEntry";

// Each row holds a name, the old code, the field's text and the expected code. For "1234567" after
// "123456", the text is longer than six digits and begins with the old code, so those six are cut
// off and "7" remains. "654321" has only six digits and is kept whole.
test.each([
  ["a digit is added", "12", "123", "123"],
  ["letters are refused", "12", "12a", "12"],
  ["a pasted text keeps its digits", "", "Kode: 123-456", "123456"],
  ["a pasted text that is too long keeps its first six", "", "12345678", "123456"],
  ["a digit is deleted", "123456", "12345", "12345"],
  ["a seventh digit begins a new code", "123456", "1234567", "7"],
  ["a code pasted behind a complete one takes its place", "123456", "123456654321", "654321"],
  ["a code filled in over a complete one takes its place", "123456", "654321", "654321"],
])("%s", (_, code, text, next) => expect(typeCode(code, text)).toBe(next));
