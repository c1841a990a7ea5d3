import type { ReactNode } from "react";

interface TimelineEntry {
  title: string;
  /** Shown at the end of the title's line. */
  time?: string;
  text?: string;
  /** Shown below the text. */
  below?: ReactNode;
}

interface TimelineProps {
  /** Sorted from the newest to the oldest. */
  entries: readonly TimelineEntry[];
  /** Something newer has happened that is not in this list, so no entry is marked as the latest. */
  isOver?: boolean;
}

/** A list of events along a vertical line, with the newest at the top. */
export function Timeline({ entries, isOver = false }: TimelineProps) {
  return (
    <ol className="flex flex-col text-12 leading-135">
      {entries.map(({ title, time, text, below }, index) => {
        const isLatest = index === 0 && !isOver;
        const isFirst = index === entries.length - 1;
        return (
          <li key={index} aria-current={isLatest ? "step" : undefined} className="flex gap-16">
            <span className="flex shrink-0 flex-col items-center pt-3">
              <span className={`size-12 rounded-full ${isLatest ? "bg-brand" : "bg-disabled"}`} />
              {!isFirst && <span className={`my-4 w-px flex-1 ${isLatest ? "bg-brand" : "bg-disabled"}`} />}
            </span>
            <div className={`flex min-w-0 flex-1 flex-col gap-4 ${isFirst ? "" : "pb-20"}`}>
              <p className="flex items-baseline justify-between gap-12">
                <span className={`min-w-0 break-words font-medium ${isLatest ? "text-brand-dark" : ""}`}>{title}</span>
                {time && <span className="shrink-0 text-10 text-ink-300">{time}</span>}
              </p>
              {text && <p className="break-words text-ink-300">{text}</p>}
              {below}
            </div>
          </li>
        );
      })}
    </ol>
  );
}
