/** Returns how many pieces can be bought. If the stock is unknown, the app sets no maximum, and the server decides. */
export function quantityRange(minimumBuy: number | null, stock: number | null): { min: number; max: number } {
  return { min: Math.max(1, minimumBuy ?? 1), max: stock ?? Number.POSITIVE_INFINITY };
}
