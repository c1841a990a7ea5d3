/*
 * Turns the start, the end and the current time into a share from 0 to 1, which sets both the
 * bar's width and the announced percentage. Without an end, the bar is full and grey.
 */
import { nowDateTime, parseDateOrNow } from "@/core/clock";

interface BidTimeBarProps {
  startsAt?: string | null;
  /** Missing once the bidding has ended. */
  endsAt?: Date | null;
}

/** A progress bar that shows how much of the bidding time has passed. */
export function BidTimeBar({ startsAt, endsAt }: BidTimeBarProps) {
  const passed = endsAt ? passedShare(startsAt, endsAt) : 1;
  return (
    <span
      role="progressbar"
      aria-label="Waktu Tikung"
      aria-valuenow={Math.round(passed * 100)}
      className="block h-4 w-full overflow-hidden rounded-full bg-[#e6eff7]"
    >
      <span className={`block h-full ${endsAt ? "bg-brand" : "bg-grey"}`} style={{ width: `${passed * 100}%` }} />
    </span>
  );
}

function passedShare(startsAt: string | null | undefined, endsAt: Date): number {
  // Without a start the bar stays empty, even when the end has passed.
  if (!startsAt) return 0;
  const start = parseDateOrNow(startsAt).getTime();
  const now = nowDateTime().getTime();
  const end = endsAt.getTime();
  // Checking the end first keeps the divisor below positive. From 10:00 to 12:00, 10:30 gives
  // 0.25.
  if (now >= end) return 1;
  return now <= start ? 0 : (now - start) / (end - start);
}
