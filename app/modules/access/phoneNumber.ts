/** What is wrong with a number typed after the fixed "+62": it begins with 8 or 08 and has 9 to 13 digits. */
export function phoneNumberError(typed: string): string | undefined {
  const isValid = typed.length >= 9 && typed.length <= 13 && /^0?8\d+$/.test(typed);
  return isValid ? undefined : "Nomor handphone tidak sesuai.";
}

/** The form that the API takes: 0812… */
export function phoneToLocalForm(typed: string): string {
  return typed.startsWith("8") ? `0${typed}` : typed;
}

/** Phones fill in, and people paste, the whole number; the field itself shows what comes before the 8. */
export function withoutCountryCode(typed: string): string {
  return typed.replace(/^62(?=0?8)/, "");
}
