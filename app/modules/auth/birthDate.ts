import { nowDateTime } from "@/core/clock";
import { formatDate } from "@/ui/format/dates";

const minimumAge = 17;

/** Members must be 17 or older. A user may join on their 17th birthday. */
export function birthDateError(birthDate: Date | null): string | undefined {
  if (!birthDate) return undefined;
  const [year, ...monthAndDay] = formatDate(nowDateTime(), "iso").split("-");
  const latest = [Number(year) - minimumAge, ...monthAndDay].join("-");
  return formatDate(birthDate, "iso") > latest ? "Umur kamu masih dibawah 17 tahun." : undefined;
}
