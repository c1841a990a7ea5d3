import type { InputHTMLAttributes } from "react";
import { formatThousands } from "./format/numbers";

export type VLTextFieldType = "defaultType" | "numberOnly" | "currency" | "multiLine" | "password" | "email" | "name";

/** The value that a field gives to its owner: of an amount the plain digits, "1500000". */
export function readTyped(kind: VLTextFieldType, text: string): string {
  const digits = text.replace(/\D/g, "");
  if (kind === "numberOnly") return digits;
  if (kind === "currency") return digits.replace(/^0+(?=\d)/, "").slice(0, 15);
  return text;
}

/** How that value stands in the field: an amount in groups, "1.500.000". */
export function showTyped(kind: VLTextFieldType, value: string): string {
  return kind === "currency" && value ? formatThousands(Number(readTyped(kind, value))) : value;
}

/** Where the caret belongs in the text as shown: behind the digit that it stood behind when somebody typed. */
export function caretIn(shown: string, typed: string, caret: number): number {
  let digitsBehind = typed.slice(caret).replace(/\D/g, "").length;
  let place = shown.length;
  while (digitsBehind > 0 && place > 0) if (/\d/.test(shown.charAt(--place))) digitsBehind--;
  return shown.slice(0, place).replace(/\D+$/, "").length;
}

/** The keyboard that a kind asks for. */
export const keyboards: Record<VLTextFieldType, InputHTMLAttributes<HTMLInputElement>> = {
  defaultType: {},
  numberOnly: { inputMode: "numeric" },
  currency: { inputMode: "numeric" },
  multiLine: {},
  password: { type: "password" },
  email: { type: "email", autoCapitalize: "none" },
  name: { autoCapitalize: "words" },
};
