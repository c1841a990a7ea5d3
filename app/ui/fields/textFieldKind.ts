import type { ComponentProps } from "react";
import { formatThousands } from "../format/numbers";

export type VLTextFieldType =
  "defaultType" | "numberOnly" | "phone" | "currency" | "multiLine" | "password" | "email" | "name";

/** Returns the value of a typed text. For an amount, these are only the digits: "1500000". */
export function readTyped(kind: VLTextFieldType, text: string): string {
  if (kind === "numberOnly") return digitsOf(text);
  // A pasted phone number can begin with "+" and the country code. Before the "+" may be a bracket, or an invisible
  // character if the number was copied from a contact.
  if (kind === "phone") return (/^\D*\+/.test(text) ? "+" : "") + digitsOf(text);
  if (kind === "currency")
    return digitsOf(withoutCents(text))
      .replace(/^0+(?=\d)/, "")
      .slice(0, 15);
  return withoutInvisible(kind, text);
}
const digitsOf = (text: string) => text.replace(/\D/g, "");
/**
 * Invisible characters, such as marks for the direction of writing. Copied texts may contain them, and the user could
 * not see why a name is refused or an account is not found. U+200D is not among them, because it joins emoji.
 */
const invisible = /[\u200b\u200e\u200f\u202a-\u202e\u2060\u2066-\u2069\ufeff]/g;
/** A password keeps them, because it must stay the same in every app and browser. */
const withoutInvisible = (kind: VLTextFieldType, text: string) =>
  kind === "password" ? text : text.replace(invisible, "");

/**
 * Removes the cents from a copied amount, such as "Rp1.500.000,00" or "1,500,000.00 IDR". Otherwise it would become a
 * hundred times as much. An amount never ends like this while its digits are typed or deleted one by one.
 */
const withoutCents = (text: string) =>
  text.replace(/(\d{3}),\d{2}\D*$/, "$1").replace(/(,\d{3}|\d{4})\.\d{2}\D*$/, "$1");

/**
 * Returns the text that the field shows for a value. An amount gets dots: "1.500.000". Invisible characters in a saved
 * text are removed here, not while the user types: Android's keyboards would repeat letters if the text changed then.
 */
export function showTyped(kind: VLTextFieldType, value: string): string {
  return kind === "currency" && value ? formatThousands(Number(readTyped(kind, value))) : withoutInvisible(kind, value);
}

/** Returns the position of the caret in the shown text: after the same digit or letter as in the typed text. */
export function caretIn(kind: VLTextFieldType, shown: string, typed: string, caret: number): number {
  if (kind !== "currency") return readTyped(kind, typed.slice(0, caret)).length;
  let digitsBehind = digitsOf(typed.slice(caret)).length;
  let place = shown.length;
  while (digitsBehind > 0 && place > 0) if (/\d/.test(shown.charAt(--place))) digitsBehind--;
  return shown.slice(0, place).replace(/\D+$/, "").length;
}

type Keyboard = Pick<ComponentProps<"input">, "type" | "inputMode" | "autoCapitalize" | "autoComplete" | "autoCorrect">;
/** The attributes that open the right keyboard for each kind of field. */
export const keyboards: Record<VLTextFieldType, Keyboard> = {
  defaultType: {},
  numberOnly: { inputMode: "numeric" },
  phone: { inputMode: "tel", autoComplete: "tel" },
  currency: { inputMode: "numeric" },
  multiLine: {},
  // when the password is visible, it is plain text that the phone would capitalise or correct
  password: { autoCapitalize: "none", autoCorrect: "off" },
  email: { type: "email", autoCapitalize: "none" },
  // phones know few names, and replace the others with words
  name: { autoCapitalize: "words", autoCorrect: "off" },
};
