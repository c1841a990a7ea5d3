/** All PINs and one-time codes have six digits. */
export const codeLength = 6;

/** Returns the new code when the text of its field changes. A digit typed after a complete code starts a new code. */
export function typeCode(code: string, text: string): string {
  const digits = text.replace(/\D/g, "");
  const startsOver = code.length === codeLength && digits.length > codeLength && digits.startsWith(code);
  return digits.slice(startsOver ? codeLength : 0).slice(0, codeLength);
}
