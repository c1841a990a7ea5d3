/** Returns the error of a number typed after the fixed "+62". It must begin with 8 or 08 and have 9 to 13 digits. */
export function phoneNumberError(typed: string): string | undefined {
  const isValid = typed.length >= 9 && typed.length <= 13 && /^0?8\d+$/.test(typed);
  return isValid ? undefined : "Nomor handphone tidak sesuai.";
}

/** Returns the number as the API expects it: 0812… */
export function phoneToLocalForm(typed: string): string {
  return typed.startsWith("8") ? `0${typed}` : typed;
}

/** Removes the country code from a mobile number. A number that was pasted may begin with 62. */
export function withoutCountryCode(typed: string): string {
  return typed.replace(/^62(?=0?8)/, "");
}
