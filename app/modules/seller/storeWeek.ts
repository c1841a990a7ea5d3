import type { Correction } from "@/core/correction";
import { OperationalTime, type StoreSellerModel } from "../store/store.model";
import { dayNames } from "../store/storeHours";

export type Week = readonly OperationalTime[];

/** What a store has told of its hours. One that has told nothing begins with seven closed days. */
export const weekOf = ({ operationalTime: hours }: StoreSellerModel): Week =>
  hours?.length ? hours : Object.keys(dayNames).map((day) => OperationalTime({ day, ...closed }));
const closed = { startTime: "00:00:00", endTime: "00:00:00", status: 0, isAlwaysOpen: 0 };

/** What stands in the two boxes of a day. */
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

/** "08:05:00" reads 08:05. */
function clockTime(time: string | null): string | undefined {
  const [hour, minute] = (time ?? "").split(":");
  return hour && minute ? `${hour}:${minute}` : undefined;
}

/** The whole week as the server takes it: one text for each thing that it wants to know of all days. */
export function weekFields(days: Week): Record<string, string> {
  const all = (tell: (day: OperationalTime) => string | number) => days.map(tell).join(", ");
  return {
    day: days.map(({ day }) => day).join(),
    start_time: all(({ startTime }) => startTime ?? ""),
    end_time: all(({ endTime }) => endTime ?? ""),
    status: all(({ status }) => status ?? 0),
    is_always_open: all(({ isAlwaysOpen }) => isAlwaysOpen ?? 0),
  };
}

/** Only the days that were changed here, over the week as the server knows it now. */
export function correctedWeek(now: Week, { known, told }: Correction<Week>): Week {
  const find = (week: Week, name: string | null) => week.filter(({ day }) => day === name);
  return now.map((today) => {
    const day = find(told, today.day);
    return isSameWeek(day, find(known, today.day)) ? today : (day[0] ?? today);
  });
}

export const isSameWeek = (one: Week, other: Week) =>
  JSON.stringify(weekFields(one)) === JSON.stringify(weekFields(other));
