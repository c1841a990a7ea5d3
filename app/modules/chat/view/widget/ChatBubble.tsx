import type { ReactNode } from "react";
import { formatDate } from "@/ui/format/dates";

interface ChatBubbleProps {
  isOwn: boolean;
  /** Drawn as a quote above another message: half transparent, and without its time. */
  isQuoted?: boolean;
  sentAt: Date;
  /** Shows the date besides the time. */
  withDay?: boolean;
  /** "none" is for pictures and videos, which fill the bubble. */
  padding?: "text" | "card" | "none";
  /** White, even for the member's own message. */
  isWhite?: boolean;
  children: ReactNode;
}

/** The bubble of a message, with the time beside it unless the message is quoted. */
export function ChatBubble({ isOwn, isQuoted = false, sentAt, withDay = false, isWhite, ...bubble }: ChatBubbleProps) {
  const isBlue = isOwn && !isWhite;
  const time = !isQuoted && (
    <time dateTime={sentAt.toISOString()} className="shrink-0 text-10 text-grey">
      {formatDate(sentAt, withDay ? "dayMonthTime" : "time")}
    </time>
  );
  return (
    <div
      className={`flex max-w-full items-end gap-8 ${isOwn ? "flex-row-reverse" : ""} ${isQuoted ? "opacity-50" : ""}`}
    >
      <div
        className={`min-w-0 max-w-[calc(250*var(--u))] overflow-hidden rounded-4 border text-12 leading-135 ${isOwn ? "rounded-tr-[0]" : "rounded-tl-[0]"} ${isBlue ? "border-chat bg-chat text-white" : "border-[#eaeaea] bg-white"} ${paddings[bubble.padding ?? "text"]}`}
      >
        {bubble.children}
      </div>
      {time}
    </div>
  );
}

const paddings = { text: "px-16 py-8", card: "px-12 py-8", none: "" };
