/** How few and how many pieces can be bought. Without a known stock, the server has the last word. */
export function quantityRange(minimumBuy: number | null, stock: number | null): { min: number; max: number } {
  return { min: Math.max(1, minimumBuy ?? 1), max: stock ?? Number.POSITIVE_INFINITY };
}
