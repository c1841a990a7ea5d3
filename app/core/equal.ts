/**
 * Decides whether two values have the same content, by recursion through lists and plain objects.
 * The checks run from identity to an object's own `equals`, then dates, lists and plain objects,
 * and the first that fits gives the answer.
 */
interface Comparable {
  equals(other: unknown): boolean;
}

/**
 * Compares dates, lists and plain objects by content, and records by their `equals`. Any other object is equal only to
 * itself.
 */
export function equal(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== "object" || typeof b !== "object" || !a || !b) return false;
  if (isComparable(a)) return a.equals(b);
  if (a instanceof Date) return b instanceof Date && a.getTime() === b.getTime();
  if (Array.isArray(a)) return Array.isArray(b) && a.length === b.length && a.every((item, i) => equal(item, b[i]));
  return isPlain(a) && isPlain(b) && equalFields(a, b);
}

type Fields = Readonly<Record<string, unknown>>;

function equalFields(a: Fields, b: Fields) {
  const keys = Object.keys(a);
  // With equal counts, checking one side's keys is enough. Without `key in b`, { x: undefined }
  // would equal { y: undefined }.
  return keys.length === Object.keys(b).length && keys.every((key) => key in b && equal(a[key], b[key]));
}

function isComparable(value: object): value is Comparable {
  return "equals" in value && typeof value.equals === "function";
}

function isPlain(value: object): value is Fields {
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
