/*
 * Explains a label in one of two ways. By default a small mark hands title and text to a message
 * sheet and keeps no state here. In tooltip mode the title itself becomes the button, and a bubble
 * below it opens and closes with local state.
 */
import InfoIcon from "icon:info";
import { useEffect, useId, useState } from "react";
import { showMessageSheet } from "./showMessageSheet";
import { tapArea } from "./tapArea";

interface InfoTipProps {
  title: string;
  text: string;
  /** A tooltip shows the title itself before the icon; a sheet's mark stands beside a label of your own. */
  mode?: "sheet" | "tooltip";
  /** Closes the sheet. */
  buttonText?: string;
}

/** A small mark that explains a label. */
export function InfoTip({ title, text, mode = "sheet", buttonText }: InfoTipProps) {
  // There is no sheet to close here, so buttonText has no effect in this mode.
  if (mode === "tooltip") return <LabelWithTooltip title={title} text={text} />;
  return (
    <button
      type="button"
      aria-label={`Info ${title}`}
      onClick={() => showMessageSheet({ title, message: text, buttonText })}
      className={`flex size-24 shrink-0 items-center justify-center text-grey ${tapArea}`}
    >
      <InfoIcon className="size-12" />
    </button>
  );
}

const shownFor = 15_000;

function LabelWithTooltip({ title, text }: { title: string; text: string }) {
  // Ties the button to its own bubble, also when several tooltips stand on one page.
  const id = useId();
  const [isOpen, setOpen] = useState(false);
  // Closing by tap or blur clears the timer, so a bubble closed after 14 seconds and opened again
  // gets its full 15.
  useEffect(() => {
    if (!isOpen) return;
    const timer = setTimeout(() => setOpen(false), shownFor);
    return () => clearTimeout(timer);
  }, [isOpen]);
  return (
    <span className="relative flex text-12">
      <button
        type="button"
        aria-describedby={isOpen ? id : undefined}
        onClick={() => setOpen(!isOpen)}
        onBlur={() => setOpen(false)}
        className={`flex items-center gap-4 ${tapArea}`}
      >
        {title}
        <InfoIcon className="size-12 text-grey" />
      </button>
      {isOpen && (
        <span
          id={id}
          role="tooltip"
          className="absolute top-full left-0 z-10 mt-4 w-max max-w-240 animate-appear whitespace-pre-line rounded-4 bg-ink px-12 py-8 text-10 text-white shadow-card"
        >
          {text}
        </span>
      )}
    </span>
  );
}
