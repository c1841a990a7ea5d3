/** "Rp1.500.000", with cents only where there are some, and "-" for an amount that nobody knows. */
export function formatRupiah(value: number | string | null | undefined): string {
  const amount = Number(value ?? Number.NaN);
  if (!Number.isFinite(amount)) return "-";
  const [whole = "", cents] = amount.toFixed(2).split(".");
  return withDots(whole).replace(/^-?/, "$&Rp") + (cents === "00" ? "" : `,${cents}`);
}

export const formatThousands = (value: number) => withDots(value.toFixed(0));

/** Without `Intl`, whose first use would hold up the start of the app for a tenth of a second. */
const withDots = (digits: string) => digits.replace(/\B(?=(\d{3})+$)/g, ".");

/** "999", "1rb", "2jt", "3m": whole units, never rounded up. */
export function formatShortNumber(value: number): string {
  const [size, unit] = shortUnits.find(([size]) => value >= size && value < size * 1000) ?? [1, ""];
  return `${Math.floor(value / size)}${unit}`;
}
const shortUnits = [
  [1e3, "rb"],
  [1e6, "jt"],
  [1e9, "m"],
] as const;

/** "10" for a whole number, else "12.5", or as many decimals as asked for. */
export function numberToText(value: number, decimals?: number): string {
  return Number.isInteger(value) || decimals === undefined ? String(value) : value.toFixed(decimals);
}

/** "01:02:05" for a number of seconds. The hours have no limit; a time that has run out stays at zero. */
export function formatClock(seconds: number): string {
  const left = Math.max(0, Math.trunc(seconds));
  const parts = [Math.floor(left / 3600), Math.floor(left / 60) % 60, left % 60];
  return parts.map((part) => String(part).padStart(2, "0")).join(":");
}
