/** All PINs and one-time codes have six digits. */
export const codeLength = 6;

/** What a code becomes when its field holds a new text. A digit after a complete code begins a new one. */
export function typeCode(code: string, text: string): string {
  const digits = text.replace(/\D/g, "");
  const startsOver = code.length === codeLength && digits.length > codeLength && digits.startsWith(code);
  return digits.slice(startsOver ? codeLength : 0).slice(0, codeLength);
}
