import { phoneToLocalForm, withoutCountryCode } from "@/ui/format/phoneNumber";

/**
 * Returns the local form of a mobile number: "+62 812-…" and "62812…" become "0812…". Foreign numbers stay
 * international.
 */
export function toLocalNumber(typed: string): string {
  const number = dialled(typed);
  return isAbroad(number) ? number : phoneToLocalForm(withoutCountryCode(number.replace("+", "")));
}

/** Returns a number with its country code but without "+", as some providers want it: "62812…". Empty stays empty. */
export function toInternationalPhoneNumber(typed: string): string {
  const local = toLocalNumber(typed);
  if (isAbroad(local)) return local.slice(1);
  const number = local.replace(/^0/, "");
  return !number || number.startsWith("62") ? number : `62${number}`;
}

const dialled = (typed: string) => typed.replace(/[^\d+]/g, "");

/** Only a "+" marks a foreign number. Without this check, +852… (Hong Kong) would become 0852…, a stranger's number. */
const isAbroad = (number: string) => /^\+(?!62)\d/.test(number);
