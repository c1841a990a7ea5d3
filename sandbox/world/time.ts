export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** Writes a time as the API does: "2024-05-01 13:45:10", in Jakarta time. */
export function timeText(moment: number): string {
  return new Date(moment + 7 * HOUR).toISOString().slice(0, 19).replace("T", " ");
}
