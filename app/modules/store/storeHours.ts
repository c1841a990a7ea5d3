import { jakartaTime } from "@/core/clock";
import { lookUp } from "@/core/record";
import type { OperationalTime } from "@/modules/product/store.model";

/** The days of the week, from Monday on. */
export const dayNames: Readonly<Record<string, string>> = {
  monday: "Senin",
  tuesday: "Selasa",
  wednesday: "Rabu",
  thursday: "Kamis",
  friday: "Jumat",
  saturday: "Sabtu",
  sunday: "Minggu",
};

export const dayNameLabel = (day: string): string => lookUp(dayNames, day) ?? day;

/** Returns the opening hours as text: "08:00 - 17:00 WIB", "24 Jam", "Libur", or "-" if they are unknown. */
export function hoursLabel({ status, isAlwaysOpen, startTime, endTime }: OperationalTime): string {
  if (status === 0) return "Libur";
  if (isAlwaysOpen === 1) return "24 Jam";
  return startTime && endTime ? `${withoutSeconds(startTime)} - ${withoutSeconds(endTime)} WIB` : "-";
}
const withoutSeconds = (time: string) => time.split(":").slice(0, 2).join(":");

/** True if the store is closed on this day. False if its opening hours are unknown. */
export function isClosedOn(hours: readonly OperationalTime[] | null, moment: Date): boolean {
  const today = Object.keys(dayNames)[(jakartaTime(moment).weekday + 6) % 7];
  return !!hours?.some(({ day, status }) => day === today && status === 0);
}
