import { jakartaTime } from "@/core/clock";

const aDay = 86_400_000;
const jakartaOffset = 7 * 3_600_000;

/** The number of days since 1970, so that tomorrow is `day + 1`. Days begin at midnight in Jakarta. */
export const dayOf = (date: Date) => Math.floor((date.getTime() + jakartaOffset) / aDay);
export const dateOf = (day: number) => new Date(day * aDay - jakartaOffset);

export interface Month {
  year: number;
  /** From 1 to 12. `moveToMonth` also accepts 0 and 13, for the months before and after the year. */
  month: number;
}
export const monthOf = (day: number): Month => jakartaTime(dateOf(day));

/** Returns all days of the month that contains `day`, and the number of empty places before them in the first week. */
export function monthSheet(day: number) {
  const { year, month } = monthOf(day);
  const first = dayInMonth({ year, month }, 1);
  const length = dayInMonth({ year, month: month + 1 }, 1) - first;
  return { days: Array.from({ length }, (_, index) => first + index), emptyPlaces: jakartaTime(dateOf(first)).weekday };
}

/** Returns the same day in another month, or that month's last day if the month is too short. */
export function moveToMonth(day: number, { year, month }: Month): number {
  const { day: dayOfMonth } = jakartaTime(dateOf(day));
  const lastDay = dayInMonth({ year, month: month + 1 }, 1) - 1;
  return Math.min(dayInMonth({ year, month }, dayOfMonth), lastDay);
}

const dayInMonth = ({ year, month }: Month, day: number) => Date.UTC(year, month - 1, day) / aDay;
