import { nowDateTime, parseDateOrNow } from "@/core/clock";
import { dateDifference, formatDate } from "@/ui/format/dates";

/** Splits a courier's estimate into the earliest and the latest arrival. An estimate with one time counts for both. */
export function arrivalsOf(est: string | null): readonly [earliest: string, latest: string] {
  const [earliest = "", latest = earliest] = (est ?? "").split("/");
  return [earliest, latest];
}

/** Formats an estimate as several days, such as "Estimasi tiba 01 Mei - 03 Mei 2024", as a single day, or in hours. */
export function arrivalEstimate(earliest: string, latest: string): string {
  const [from, to] = [parseDateOrNow(earliest), parseDateOrNow(latest)];
  const lastDay = formatDate(to, "short");
  if (formatDate(from, "short") !== lastDay) return `Estimasi tiba ${formatDate(from, "dayMonth")} - ${lastDay}`;
  // If both times are equal or 12 hours apart, such as 8:00 and 20:00, the courier promises only the day.
  const isSameHour = Math.trunc(dateDifference(to, from) / minute) % (12 * 60) === 0;
  if (isSameHour) return `Estimasi tiba ${lastDay}`;
  return `Estimasi tiba dalam ${hoursUntil(from)} - ${hoursUntil(to)} jam`;
}

const minute = 60_000;
const hoursUntil = (date: Date) => Math.max(0, Math.trunc(dateDifference(date, nowDateTime()) / (60 * minute)));
