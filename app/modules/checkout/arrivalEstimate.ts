import { nowDateTime, parseDateOrNow } from "@/core/clock";
import { dateDifference, formatDate } from "@/ui/format/dates";

/** The earliest and the latest arrival that a courier names. One that names a single moment means it for both. */
export function arrivalsOf(est: string | null): readonly [earliest: string, latest: string] {
  const [earliest = "", latest = earliest] = (est ?? "").split("/");
  return [earliest, latest];
}

/** "Estimasi tiba 01 Mei - 03 Mei 2024", and in hours for a parcel that comes within one day. */
export function arrivalEstimate(earliest: string, latest: string): string {
  const [from, to] = [parseDateOrNow(earliest), parseDateOrNow(latest)];
  const lastDay = formatDate(to, "short");
  if (formatDate(from, "short") !== lastDay) return `Estimasi tiba ${formatDate(from, "dayMonth")} - ${lastDay}`;
  // A courier that names the same hour of the morning and the evening promises the day, not the hour.
  const isSameHour = Math.trunc(dateDifference(to, from) / minute) % (12 * 60) === 0;
  if (isSameHour) return `Estimasi tiba ${lastDay}`;
  return `Estimasi tiba dalam ${hoursUntil(from)} - ${hoursUntil(to)} jam`;
}

const minute = 60_000;
const hoursUntil = (date: Date) => Math.max(0, Math.trunc(dateDifference(date, nowDateTime()) / (60 * minute)));
