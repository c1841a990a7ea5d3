/*
 * Shows a stage of an order either as a plain title or as a header that folds its events in and
 * out. The stage decides which form is used, and the open state is local to each tile, so several
 * tiles can be open together.
 */
import OpenIcon from "icon:caret-down";
import { useState } from "react";
import { formatDate } from "@/ui/format/dates";
import { Timeline } from "@/ui/progress/Timeline";
import type { OrderStage } from "../../orderStages";

/** One stage of an order with its events. The current stage is open at first; earlier ones open with a tap. */
export function OrderStageTile({ stage: { title, isReached, isCurrent, history } }: { stage: OrderStage }) {
  // The prop gives only the initial value. If the stage stops being current later, the tile stays
  // as it was, although its colour and isOver change.
  const [isOpen, setOpen] = useState(isCurrent);
  // This return has to come after useState, because hooks must run in the same order on each
  // render.
  if (!history.length || !isReached) {
    return <p className="rounded-8 bg-surface px-12 py-10 font-medium text-14 text-grey">{title}</p>;
  }
  return (
    <section aria-label={title}>
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
        className={`flex w-full items-center justify-between rounded-8 px-12 py-10 font-medium text-14 ${isCurrent ? "bg-brand text-white" : "bg-surface"}`}
      >
        {title}
        <OpenIcon className={`size-16 transition-transform ${isOpen ? "rotate-180" : ""}`} />
      </button>
      {isOpen && (
        <div className="px-4 py-16">
          <Timeline
            isOver={!isCurrent}
            entries={history.map(({ title, desc, date }) => ({
              title,
              text: desc,
              time: date ? formatDate(date, "shortTime") : undefined,
            }))}
          />
        </div>
      )}
    </section>
  );
}
