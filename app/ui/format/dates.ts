import { jakartaTime, nowDateTime, parseDateOrNow, parseDateTime } from "@/core/clock";
import { titleCaseWords } from "./texts";

const months = "Januari Februari Maret April Mei Juni Juli Agustus September Oktober November Desember".split(" ");
const englishMonths = "January February March April May June July August September October November December".split(
  " ",
);
const weekdays = "Minggu Senin Selasa Rabu Kamis Jumat Sabtu".split(" ");

type DateStyle = "iso" | "long" | "longTime" | "short" | "shortTime" | "dayMonth" | "dayMonthTime" | "time" | "weekday";

/** Formats a date in Jakarta's time zone: "short" gives 05 Agu 2024, "longTime" gives 05 Agustus 2024, 13:45. */
export function formatDate(date: Date, style: DateStyle): string {
  const { year, month, day, weekday, hour, minute } = jakartaTime(date);
  const monthName = months[month - 1] ?? "";
  const dayMonth = `${twoDigits(day)} ${monthName.slice(0, 3)}`;
  const time = `${twoDigits(hour)}:${twoDigits(minute)}`;
  const texts: Record<DateStyle, string> = {
    iso: `${String(year).padStart(4, "0")}-${twoDigits(month)}-${twoDigits(day)}`,
    long: `${twoDigits(day)} ${monthName} ${year}`,
    longTime: `${twoDigits(day)} ${monthName} ${year}, ${time}`,
    short: `${dayMonth} ${year}`,
    shortTime: `${dayMonth} ${year}, ${time}`,
    dayMonth,
    dayMonthTime: `${dayMonth}, ${time}`,
    time,
    weekday: `${weekdays[weekday]}, ${dayMonth} ${year}`,
  };
  return texts[style];
}

const aDay = 86_400;
const units = [
  ["tahun", 365 * aDay],
  ["bulan", 30 * aDay],
  ["minggu", 7 * aDay],
  ["hari", aDay],
  ["jam", 3600],
  ["menit", 60],
  ["detik", 1],
] as const;

/**
 * For each way to write an age: the largest unit, the number of days after which the date is shown instead, and the
 * texts for "just now" and "ago".
 */
const ageForms = {
  long: { largest: "tahun", lastDay: Number.POSITIVE_INFINITY, now: "", ago: " lalu" },
  short: { largest: "hari", lastDay: 7, now: "", ago: " lalu" },
  points: { largest: "bulan", lastDay: Number.POSITIVE_INFINITY, now: "0 detik yang lalu", ago: " yang lalu" },
  activity: { largest: "bulan", lastDay: Number.POSITIVE_INFINITY, now: "0 detik lalu", ago: " lalu" },
  week: { largest: "hari", lastDay: 6, now: "0 detik lalu", ago: " lalu" },
};

/**
 * Returns an age such as "3 hari lalu", or in some forms the date of an older time. A future time gives "3 hari". A
 * text without a date counts as now.
 */
export function formatTimeAgo(
  text: string | null | undefined,
  { form = "long", titleCase = false }: { form?: keyof typeof ageForms; titleCase?: boolean } = {},
): string {
  const { largest, lastDay, now, ago } = ageForms[form];
  const passed = durationSince(text);
  const seconds = Math.floor(Math.abs(passed) / 1000);
  if (Math.floor(seconds / aDay) > lastDay) {
    const date = formatDate(parseDateOrNow(text), "short");
    return form === "week" ? date.replace(/^0/, "") : date;
  }
  const usable = units.slice(units.findIndex(([unit]) => unit === largest));
  const [unit, size] = usable.find(([, size]) => seconds >= size) ?? [];
  if (!size) return now;
  const age = `${Math.floor(seconds / size)} ${unit}${passed < 0 ? "" : ago}`;
  return titleCase ? titleCaseWords(age) : age;
}

/**
 * Durations in milliseconds. `durationUntil` is negative for a past time, `durationSince` for a future time. A text
 * without a date counts as now.
 */
export const durationUntil = (text: string | null | undefined) => dateDifference(parseDateOrNow(text), nowDateTime());
export const durationSince = (text: string | null | undefined) => dateDifference(nowDateTime(), parseDateOrNow(text));
export const dateDifference = (a: Date, b: Date) => a.getTime() - b.getTime();

/**
 * Reads a date as forms show a birth date: "05 Januari 2024". Returns the current time for any other text. Only tests
 * call this function so far.
 */
export function parseIndonesianDate(text: string): Date {
  const [day, month = "", year] = text.split(" ");
  return parseDateOrNow(`${year}-${twoDigits(months.indexOf(month) + 1)}-${day}`);
}

/** Reads a date such as "5 January 2024". Throws an error for any other text. Only tests call this function so far. */
export function parseEnglishDate(text: string): Date {
  const [day = "", month = "", year] = text.split(" ");
  return parseDateTime(`${year}-${twoDigits(englishMonths.indexOf(month) + 1)}-${day.padStart(2, "0")}`);
}

const twoDigits = (number: number) => String(number).padStart(2, "0");
