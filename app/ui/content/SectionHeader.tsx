/*
 * Draws a section's title with an optional icon and, if there is a callback for it, a button at
 * the other end of the line.
 */
import { useId } from "react";
import { tapArea } from "../buttons/tapArea";
import type { Icon } from "../icon";

interface SectionHeaderProps {
  title: string;
  icon?: Icon;
  /**
   * Without this callback, the button isn't drawn at all.
   */
  onSeeAll?: () => void;
}

/** The title of a section. `onSeeAll` adds a button to see everything in the section. */
export function SectionHeader({ title, icon: TitleIcon, onSeeAll }: SectionHeaderProps) {
  // The button reads "Lihat Semua" in every section. Describing it by the heading with this id
  // tells screen readers which section it belongs to.
  const id = useId();
  return (
    <div className="flex items-center justify-between gap-12">
      <h2 id={id} className="flex items-center gap-4 font-semibold text-14">
        {title}
        {TitleIcon && <TitleIcon className="size-18" />}
      </h2>
      {onSeeAll && (
        <button
          type="button"
          aria-describedby={id}
          onClick={onSeeAll}
          className={`shrink-0 font-semibold text-12 text-brand ${tapArea}`}
        >
          Lihat Semua
        </button>
      )}
    </div>
  );
}
