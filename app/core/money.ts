/** An amount of rupiah; null while nobody knows it. */
export type Amount = number | null;

/** With one part unknown, so is the total. */
export function sumOf(...parts: readonly Amount[]): Amount {
  let total = 0;
  for (const part of parts) {
    if (part === null) return null;
    total += part;
  }
  return total;
}

/** For several pieces; none cost nothing. */
export function times(amount: Amount, pieces: number): Amount {
  if (pieces === 0) return 0;
  return amount === null ? null : amount * pieces;
}
