import type { ReactNode } from "react";
import { formatDate } from "@/ui/format/dates";

interface ChatBubbleProps {
  isOwn: boolean;
  /** Inside another message that answers it: half as strong, and without its time. */
  isQuoted?: boolean;
  sentAt: Date;
  /** The day as well. */
  withDay?: boolean;
  /** Pictures fill theirs. */
  padding?: "text" | "card" | "none";
  /** White on either side. */
  isWhite?: boolean;
  children: ReactNode;
}

/** What somebody says, on his side of the room, with its time beside it. */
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
