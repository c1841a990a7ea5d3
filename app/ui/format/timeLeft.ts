/** Returns "01:02:05" for a number of seconds. The hours can have more than two digits. Negative values give zero. */
export const formatClock = (seconds: number) => partsOf(seconds).map(twoDigits).join(":");

/** Returns "03h 05m 09s", or "05m 09s" if less than an hour is left. */
export const formatPaddedUnits = (seconds: number) =>
  paddedUnits(seconds)
    .map((part) => part.join(""))
    .join(" ");

/** Returns each part of `formatPaddedUnits` as its digits and its unit, for example "05" and "m". */
export function paddedUnits(seconds: number): readonly (readonly [digits: string, unit: string])[] {
  const [hours, minutes, rest] = partsOf(seconds);
  const parts = [[twoDigits(minutes), "m"] as const, [twoDigits(rest), "s"] as const];
  return hours ? [[twoDigits(hours), "h"], ...parts] : parts;
}

/** Returns "2h", "0m" and "5s". Begins with the largest unit that is not 0. */
export function shortUnits(seconds: number): readonly string[] {
  const [hours, minutes, rest] = partsOf(seconds);
  return [hours && `${hours}h`, (hours || minutes) && `${minutes}m`, `${rest}s`].filter((part) => part !== 0);
}

/** Returns "2h 5m 30s" or "2h | 5m | 30s". On a full minute, it ends with the separator: "5m | ". */
export function formatTimeToPay(seconds: number, separator: " " | " | "): string {
  const [hours, minutes, rest] = partsOf(seconds);
  const parts = [`${minutes}m`, rest ? `${rest}s` : ""];
  return (hours ? [`${hours}h`, ...parts] : parts).join(separator);
}

/** Splits a time into hours, minutes and seconds. */
function partsOf(seconds: number): [hours: number, minutes: number, seconds: number] {
  const left = Math.max(0, Math.trunc(seconds));
  return [Math.floor(left / 3600), Math.floor(left / 60) % 60, left % 60];
}

const twoDigits = (value: number) => String(value).padStart(2, "0");
