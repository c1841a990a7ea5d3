import { parseDateOrNow, parseDateTime } from "@/core/clock";
import { formatDate } from "@/ui/format/dates";
import { cardTopupStatusOf, isTopup } from "./orderStatus";
import type { TransactionModel } from "./transaction.model";

/** An automatic cancellation or completion, as the member sees it: "Batal Otomatis", "05 Agu, 13:45". */
export interface AutomaticEnd {
  readonly label: string;
  readonly time: string;
}

/** Returns what will happen to the order automatically. A time that is missing or can't be read is left out. */
export function automaticEnds({ autoCancelAt, autoFinishAt }: TransactionModel): readonly AutomaticEnd[] {
  return [
    { label: "Batal Otomatis", time: momentText(autoCancelAt) },
    { label: "Selesai Otomatis", time: momentText(autoFinishAt) },
  ].flatMap(({ label, time }) => (time === null ? [] : [{ label, time }]));
}

/** The times at which the order changes automatically, for `useRenewal`. */
export const autoChangeTimes = ({ autoCancelAt, autoFinishAt }: TransactionModel): readonly Date[] =>
  [autoCancelAt, autoFinishAt].filter((text) => momentText(text) !== null).map(parseDateOrNow);

/**
 * Returns the automatic cancellation or completion for an order's card, which has room for only one of them. For a
 * top-up, this can only be the cancellation, while the top-up's status is `pending`.
 */
export function automaticEndOnCard(order: TransactionModel): AutomaticEnd | null {
  if (isTopup(order) && cardTopupStatusOf(order) !== "pending") return null;
  return automaticEnds(isTopup(order) ? order.copyWith({ autoFinishAt: null }) : order)[0] ?? null;
}

/** Formats a date of an order. Returns null if the date can't be read. */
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
