import { phoneToLocalForm, withoutCountryCode } from "../access/phoneNumber";

/** "+62 812-0000-0001" and "62812…" as people dial it at home: "081200000001". One of another country stays as it is. */
export function toLocalNumber(typed: string): string {
  const number = dialled(typed);
  return isAbroad(number) ? number : phoneToLocalForm(withoutCountryCode(number.replace("+", "")));
}

/** The same number from abroad, as some providers want it: "62812…". Empty for an empty one. */
export function toInternationalPhoneNumber(typed: string): string {
  if (isAbroad(dialled(typed))) return dialled(typed).slice(1);
  const number = typed.replace(/[ +-]/g, "").replace(/^0/, "");
  return !number || number.startsWith("62") ? number : `62${number}`;
}

const dialled = (typed: string) => typed.replace(/[^\d+]/g, "");

/** Without its "+", a number in Hong Kong (852…) would be that of a stranger here (0852…). */
const isAbroad = (number: string) => /^\+(?!62)\d/.test(number);
