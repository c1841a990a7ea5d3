/*
 * Draws a menu row as one button: icon, title with an optional subtitle, count, and then either a
 * note or an arrow. A note also changes what screen readers get: the title alone becomes the name,
 * and the note is read as its description. Without a note, the name comes from the row's content.
 */
import ArrowIcon from "icon:caret-right";
import { useId } from "react";
import type { Icon } from "../icon";
import { CountBadge } from "./CountBadge";

interface MenuRowProps {
  icon: Icon;
  title: string;
  subtitle?: string;
  /**
   * Leaving it out is the same as 0, for which `CountBadge` draws nothing.
   */
  count?: number;
  /** A text at the end of the row, instead of the arrow. */
  note?: string;
  onPress: () => void;
}

/** A row of a menu, for example on the settings page. */
export function MenuRow({ icon: RowIcon, title, subtitle, count = 0, note, onPress }: MenuRowProps) {
  // Links the button to its note. It must be unique on the page, since a menu has several rows.
  const id = useId();
  return (
    <button
      type="button"
      aria-label={note && title}
      aria-describedby={note && id}
      onClick={onPress}
      className="flex min-h-56 w-full items-center gap-12 py-8 text-left transition-colors active:bg-surface"
    >
      <RowIcon className="size-24 text-icon" />
      <span className="flex min-w-0 flex-1 flex-col">
        <span className="text-14 leading-135">{title}</span>
        {subtitle && <span className="text-12 text-ink-300 leading-135">{subtitle}</span>}
      </span>
      <CountBadge count={count} large />
      {note ? (
        <span id={id} className="text-12 text-ink-300">
          {note}
        </span>
      ) : (
        <ArrowIcon className="size-18" />
      )}
    </button>
  );
}
