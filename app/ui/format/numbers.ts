/** Returns "Rp1.500.000", with cents only if there are any. Returns "-" if the amount is unknown. */
export function formatRupiah(value: number | string | null | undefined): string {
  const amount = Number(value ?? Number.NaN);
  if (!Number.isFinite(amount)) return "-";
  const [whole = "", cents] = amount.toFixed(2).split(".");
  return withDots(whole).replace(/^-?/, "$&Rp") + (cents === "00" ? "" : `,${cents}`);
}

export const formatThousands = (value: number) => withDots(value.toFixed(0));

/** Separates thousands with dots. `Intl` would delay the start of the app by a tenth of a second when first used. */
const withDots = (digits: string) => digits.replace(/\B(?=(\d{3})+$)/g, ".");

/** Returns "999", "1rb", "2jt" or "3m". Always rounds down to whole units. */
export function formatShortNumber(value: number): string {
  const [size, unit] = shortUnits.find(([size]) => value >= size && value < size * 1000) ?? [1, ""];
  return `${Math.floor(value / size)}${unit}`;
}
const shortUnits = [
  [1e3, "rb"],
  [1e6, "jt"],
  [1e9, "m"],
] as const;

/** Returns "10" for a whole number, otherwise "12.5", or as many decimals as requested. */
export function numberToText(value: number, decimals?: number): string {
  return Number.isInteger(value) || decimals === undefined ? String(value) : value.toFixed(decimals);
}
