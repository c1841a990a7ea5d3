/** An amount of rupiah, or null if it is unknown. */
export type Amount = number | null;

/** Adds amounts. If any of them is unknown, so is the total. */
export function sumOf(...parts: readonly Amount[]): Amount {
  let total = 0;
  for (const part of parts) {
    if (part === null) return null;
    total += part;
  }
  return total;
}

/** The price of several pieces. Zero pieces cost 0, even if the price is unknown. */
export function times(amount: Amount, pieces: number): Amount {
  if (pieces === 0) return 0;
  return amount === null ? null : amount * pieces;
}
