import type { InputHTMLAttributes } from "react";
import { formatThousands } from "./format/numbers";

export type VLTextFieldType =
  "defaultType" | "numberOnly" | "phone" | "currency" | "multiLine" | "password" | "email" | "name";

/** The value that a field gives to its owner: of an amount the plain digits, "1500000". */
export function readTyped(kind: VLTextFieldType, text: string): string {
  if (kind === "numberOnly") return digitsOf(text);
  // a pasted one tells its country by the "+"
  if (kind === "phone") return (text.trimStart().startsWith("+") ? "+" : "") + digitsOf(text);
  if (kind === "currency")
    return digitsOf(withoutCents(text))
      .replace(/^0+(?=\d)/, "")
      .slice(0, 15);
  return text;
}
const digitsOf = (text: string) => text.replace(/\D/g, "");

/** Banks write "Rp1.500.000,00", which pasted must not grow a hundredfold. Nobody types such a text digit by digit. */
const withoutCents = (text: string) => text.replace(/(\d{3}),\d{2}\s*$/, "$1");

/** How that value stands in the field: an amount in groups, "1.500.000". */
export function showTyped(kind: VLTextFieldType, value: string): string {
  return kind === "currency" && value ? formatThousands(Number(readTyped(kind, value))) : value;
}

/** Where the caret belongs in the text as shown: behind the digit that it stood behind when somebody typed. */
export function caretIn(shown: string, typed: string, caret: number): number {
  let digitsBehind = digitsOf(typed.slice(caret)).length;
  let place = shown.length;
  while (digitsBehind > 0 && place > 0) if (/\d/.test(shown.charAt(--place))) digitsBehind--;
  return shown.slice(0, place).replace(/\D+$/, "").length;
}

/** The keyboard that a kind asks for. */
export const keyboards: Record<VLTextFieldType, InputHTMLAttributes<HTMLInputElement>> = {
  defaultType: {},
  numberOnly: { inputMode: "numeric" },
  phone: { inputMode: "tel", autoComplete: "tel" },
  currency: { inputMode: "numeric" },
  multiLine: {},
  password: { type: "password" },
  email: { type: "email", autoCapitalize: "none" },
  name: { autoCapitalize: "words" },
};
