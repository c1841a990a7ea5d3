/*
 * Shows an explanation behind an info icon, in one of two ways. In "sheet" mode a tap hands the
 * title and the text to `showMessageSheet`, and nothing is remembered here. In "tooltip" mode
 * `LabelWithTooltip` holds the open state and mounts `Tooltip` only while it is open; `Tooltip`
 * reports back through `onClose`.
 */
import InfoIcon from "icon:info";
import { useEffect, useEffectEvent, useState } from "react";
import { useBack } from "@/core/page";
import { showMessageSheet } from "../popups/showMessageSheet";
import { tapArea } from "./tapArea";

interface InfoTipProps {
  title: string;
  text: string;
  /** "tooltip" also draws the title, before the icon. "sheet" draws only the icon, beside a label of your own. */
  mode?: "sheet" | "tooltip";
  /** The label of the button that closes the sheet. */
  buttonText?: string;
}

/** An info icon that opens an explanation. */
export function InfoTip({ title, text, mode = "sheet", buttonText }: InfoTipProps) {
  // This function calls no hooks itself, so it may return early: the tooltip's state lives in a
  // component of its own.
  if (mode === "tooltip") return <LabelWithTooltip title={title} text={text} />;
  return (
    <button
      type="button"
      aria-label={`Info ${title}`}
      onClick={() => showMessageSheet({ title, message: text, buttonText, align: "start" })}
      className={`flex size-24 shrink-0 items-center justify-center text-grey ${tapArea}`}
    >
      <InfoIcon className="size-12" />
    </button>
  );
}

function LabelWithTooltip({ title, text }: { title: string; text: string }) {
  // A second tap, the loss of focus and `Tooltip` all close by setting false, so it does no harm
  // if two of them coincide.
  const [isOpen, setOpen] = useState(false);
  return (
    <span className="relative flex text-12">
      <button
        type="button"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
        onBlur={() => setOpen(false)}
        className={`flex items-center gap-4 ${tapArea}`}
      >
        {title}
        <InfoIcon className="size-12 text-grey" />
      </button>
      <span aria-live="polite">{isOpen && <Tooltip text={text} onClose={() => setOpen(false)} />}</span>
    </span>
  );
}

/**
 * In milliseconds, so 15 seconds, counted from the moment the tooltip is mounted.
 */
const shownFor = 15_000;

function Tooltip({ text, onClose }: { text: string; onClose: () => void }) {
  // The parent passes a new `onClose` on each render. As a dependency of the effect it would
  // restart the countdown each time; the effect event calls the latest one without that.
  const close = useEffectEvent(onClose);
  useEffect(() => {
    // Cleared on unmount, or else the timer of a closed tooltip could close one that was opened
    // again within the 15 seconds.
    const timer = setTimeout(close, shownFor);
    return () => clearTimeout(timer);
  }, []);
  // Registered here and not in the parent, so that the handler exists only while a tooltip is
  // open.
  useBack(() => {
    onClose();
    return true;
  });
  return (
    <span
      role="tooltip"
      className="absolute top-full left-0 z-10 mt-4 w-max max-w-240 animate-appear whitespace-pre-line rounded-4 bg-ink px-12 py-8 text-10 text-white shadow-card"
    >
      {text}
    </span>
  );
}
