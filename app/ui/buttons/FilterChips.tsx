import { useEffect, useRef } from "react";
import { lineWhenScrolled } from "../bars/lineWhenScrolled";
import { SelectableChip } from "./SelectableChip";

interface FilterChipsProps<T> {
  choices: readonly { readonly value: T; readonly label: string }[];
  selected: T;
  onSelect: (value: T) => void;
}

/** Chips that filter the list below. The selected chip is scrolled into view, also when a link has selected it. */
export function FilterChips<T>({ choices, selected, onSelect }: FilterChipsProps<T>) {
  const strip = useRef<HTMLDivElement>(null);
  const place = choices.findIndex(({ value }) => value === selected);
  useEffect(() => {
    const row = strip.current;
    const chip = row?.querySelectorAll("button")[place];
    // `scrollIntoView` would also scroll the tabs around the list
    if (row && chip) row.scrollTo({ left: chip.offsetLeft - (row.clientWidth - chip.clientWidth) / 2 });
  }, [place]);
  return (
    <div ref={lineWhenScrolled} className="relative z-10 shrink-0 bg-white">
      <div
        ref={strip}
        className="mask-r-from-94% scrollbar-none relative flex gap-8 overflow-x-auto overscroll-x-contain scroll-smooth px-16 py-8 motion-reduce:scroll-auto"
      >
        {choices.map(({ value, label }) => (
          <SelectableChip
            key={label}
            look="filled"
            label={label}
            selected={value === selected}
            onPress={() => onSelect(value)}
          />
        ))}
      </div>
    </div>
  );
}
