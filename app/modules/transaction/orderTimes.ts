import { parseDateOrNow, parseDateTime } from "@/core/clock";
import { formatDate } from "@/ui/format/dates";
import { cardTopupStatusOf, isTopup } from "./orderStatus";
import type { TransactionModel } from "./transaction.model";

/** What happens to an order by itself when nobody acts: "Batal Otomatis", "05 Agu, 13:45". */
export interface AutomaticEnd {
  readonly label: string;
  readonly time: string;
}

/** None for a moment that is missing or can't be read. */
export function automaticEnds({ autoCancelAt, autoFinishAt }: TransactionModel): readonly AutomaticEnd[] {
  return [
    { label: "Batal Otomatis", time: momentText(autoCancelAt) },
    { label: "Selesai Otomatis", time: momentText(autoFinishAt) },
  ].flatMap(({ label, time }) => (time === null ? [] : [{ label, time }]));
}

/** When they happen, for pages that show the order then. */
export const turningTimes = ({ autoCancelAt, autoFinishAt }: TransactionModel): readonly Date[] =>
  [autoCancelAt, autoFinishAt].filter((text) => momentText(text) !== null).map(parseDateOrNow);

/** The one for which the card of an order has room. A top-up ends by itself only while it waits for the money. */
export function automaticEndOnCard(order: TransactionModel): AutomaticEnd | null {
  if (isTopup(order) && cardTopupStatusOf(order) !== "pending") return null;
  return automaticEnds(isTopup(order) ? order.copyWith({ autoFinishAt: null }) : order)[0] ?? null;
}

/** The day of an order, or nothing in place of a date that can't be read. */
export function orderDateText(
  text: string | null,
  style: "short" | "shortTime" | "longTime" | "dayMonthTime",
): string | null {
  try {
    return formatDate(parseDateTime(text ?? ""), style);
  } catch {
    return null;
  }
}
const momentText = (text: string | null) => orderDateText(text, "dayMonthTime");
