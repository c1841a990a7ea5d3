import { phoneToLocalForm, withoutCountryCode } from "../access/phoneNumber";

/** "+62 812-0000-0001" and "62812…" as people dial it at home: "081200000001". */
export const toLocalNumber = (typed: string) => phoneToLocalForm(withoutCountryCode(typed.replace(/\D/g, "")));

/** The same number from abroad, as some providers want it: "62812…". Empty for an empty one. */
export function toInternationalPhoneNumber(typed: string): string {
  const number = typed.replace(/[ +-]/g, "").replace(/^0/, "");
  return !number || number.startsWith("62") ? number : `62${number}`;
}
