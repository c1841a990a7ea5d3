import type { Correction } from "@/core/correction";
import { OperationalTime, type StoreSellerModel } from "@/modules/product/store.model";
import { dayNames } from "@/modules/store/storeHours";

export type Week = readonly OperationalTime[];

/** Returns the store's opening hours, or seven closed days if the store has no hours yet. */
export const weekOf = ({ operationalTime: hours }: StoreSellerModel): Week =>
  hours?.length ? hours : Object.keys(dayNames).map((day) => OperationalTime({ day, ...closed }));
const closed = { startTime: "00:00:00", endTime: "00:00:00", status: 0, isAlwaysOpen: 0 };

/** Returns the texts for the two boxes of a day. */
export function boxesOf({
  status,
  isAlwaysOpen,
  startTime,
  endTime,
}: OperationalTime): [opens: string, closes: string] {
  if (isAlwaysOpen === 1) return ["24 Jam", "-"];
  if (status === 0) return ["Libur", "-"];
  return [clockTime(startTime) ?? "Pilih Jam", clockTime(endTime) ?? "Pilih Menit"];
}

/** Returns "08:05" for "08:05:00". */
function clockTime(time: string | null): string | undefined {
  const [hour, minute] = (time ?? "").split(":");
  return hour && minute ? `${hour}:${minute}` : undefined;
}

/** Returns the request fields for the whole week. Each field joins the values of all days. */
export function weekFields(days: Week): Record<string, string> {
  const all = (tell: (day: OperationalTime) => string | number) => days.map(tell).join(", ");
  return {
    day: days.map(({ day }) => day).join(),
    start_time: all(({ startTime }) => startTime ?? ""),
    end_time: all(({ endTime }) => endTime ?? ""),
    status: all(({ status }) => status),
    is_always_open: all(({ isAlwaysOpen }) => isAlwaysOpen),
  };
}

/** Applies only the days that were changed here to the current week on the server. */
export function correctedWeek(now: Week, { known, formValues }: Correction<Week>): Week {
  const find = (week: Week, name: string | null) => week.filter(({ day }) => day === name);
  return now.map((today) => {
    const day = find(formValues, today.day);
    return isSameWeek(day, find(known, today.day)) ? today : (day[0] ?? today);
  });
}

export const isSameWeek = (one: Week, other: Week) =>
  JSON.stringify(weekFields(one)) === JSON.stringify(weekFields(other));
