import { parseDateOrNow } from "@/core/clock";
import { useCountdown } from "../countdown";
import { formatClock } from "../format/timeLeft";

/** Shows a bidder how much time is left to check out. For dark backgrounds. */
export function CheckoutDeadlineLabel({ deadline }: { deadline: string }) {
  const secondsLeft = useCountdown(parseDateOrNow(deadline));
  return (
    <div className="flex flex-col items-center gap-4 font-montserrat">
      <span className="text-10 text-white">Check-out Sebelum</span>
      <span className="rounded-2 bg-white px-[6px] py-[2px] font-semibold text-12 text-ink tabular-nums">
        {formatClock(secondsLeft)}
      </span>
    </div>
  );
}
