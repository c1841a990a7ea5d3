/*
 * Checks the rules of `otherReasonProblem` and their order.
 */
import { expect, test } from "vitest";
import { otherReasonProblem } from "./otherReason";

// Seven emojis and "!" make exactly 15 UTF-16 units, so that row passes the length rule.
test.each([
  ["   ", "Alasan masih kosong"],
  ["  alamat salah  ", "Alasan Lainnya Minimal 15 Karakter"],
  ["salah warna, kak", undefined],
  ["salah 😀", "Alasan Lainnya Minimal 15 Karakter"],
  ["😀😀😀😀😀😀😀!", "Alasan tidak boleh mengandung emoji"],
])("checks the reason %j and returns: %s", (text, problem) => expect(otherReasonProblem(text)).toBe(problem));
