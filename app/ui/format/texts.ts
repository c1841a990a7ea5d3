/** Turns "dua HARI lalu" into "Dua Hari Lalu". */
export function titleCaseWords(text: string): string {
  return text
    .split(" ")
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(" ");
}

/** Returns the first words of a text, for example a member's first name. */
export function takeFirstWords(text: string | null | undefined, count: number): string {
  if (text === null || text === undefined) return "-";
  return text.split(" ").filter(Boolean).slice(0, count).join(" ");
}

/**
 * Shortens three or more empty lines in a row to two, so that a user can't push other people's messages off the screen.
 */
export const withoutGaps = (text: string): string =>
  text.replace(/\s+/g, (gap) => (gap.split("\n").length > 4 ? "\n\n\n" : gap));

/** Returns whether two texts have the same words. The server doesn't always keep spaces and line breaks as typed. */
export const hasSameWords = (one: string, other: string) => wordsOf(one) === wordsOf(other);
const wordsOf = (text: string) => text.trim().replace(/\s+/g, " ");

/**
 * Returns whether a text contains what was typed into a search field, ignoring case. Android's keyboards add a space
 * after each word that they suggest.
 */
export const matchesSearch = (text: string, typed: string) => text.toLowerCase().includes(typed.trim().toLowerCase());

/**
 * Returns whether a text contains emoji or special characters such as ©, ★ or "…". Apostrophes and dashes don't count,
 * since names such as "Ma’ruf" contain them.
 */
export function containsEmoji(text: string): boolean {
  return /[\u00a9\u00ae\u2000-\u200f\u2020-\u3300]|[\ud83c-\ud83e][\ud000-\udfff]/.test(text);
}

/** Hides the end of each word with more than one letter: "Budi Santoso" becomes "Bud* Sant***". */
export function maskName(text: string | null | undefined): string {
  if (text === null || text === undefined) return "-";
  return text
    .split(" ")
    .map((word) => {
      const shown = Math.min(4, Math.max(1, word.length - 1));
      return word.slice(0, shown) + "*".repeat(Math.max(0, word.length - shown));
    })
    .join(" ")
    .trimEnd();
}

export function isValidEmail(text: string): boolean {
  const at = text.lastIndexOf("@");
  const [name, domain] = [text.slice(0, at), text.slice(at + 1)];
  if (at < 1 || name.length > 64 || text.length > 254) return false;
  return (dotAtom.test(name) || quoted.test(name)) && (hostName.test(domain) || addressLiteral.test(domain));
}
const dotAtom = /^[\w!#$%&'*+/=?^`{|}~-]+(\.[\w!#$%&'*+/=?^`{|}~-]+)*$/;
const quoted = /^"([^"\\\r\n]|\\.)*"$/;
/** A host name has at least two parts, and the last part is not only digits. */
const hostName = /^([a-z\d]([a-z\d-]{0,61}[a-z\d])?\.)+(?!\d+$)[a-z\d]([a-z\d-]{0,61}[a-z\d])?$/i;
const addressLiteral = /^\[(\d{1,3}(\.\d{1,3}){3}|IPv6:[\da-f:.]+)\]$/i;
