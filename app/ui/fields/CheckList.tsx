import { equal } from "@/core/equal";
import { CheckboxRow } from "./CheckboxRow";

interface CheckListProps<T> {
  items: readonly T[];
  selected: readonly T[];
  /** Called with the tapped item, whether the tap selects or deselects it. */
  onChange: (item: T) => void;
  labelOf: (item: T) => string;
}

/**
 * A vertical list of check boxes, separated by thin lines. No page of the app shows such a list yet, only the page
 * `/kit`.
 */
export function CheckList<T>({ items, selected, onChange, labelOf }: CheckListProps<T>) {
  return (
    <div className="divide-y divide-line pb-24">
      {items.map((item, index) => (
        <CheckboxRow
          key={index}
          side="end"
          value={selected.some((other) => equal(item, other))}
          onChange={() => onChange(item)}
        >
          {labelOf(item)}
        </CheckboxRow>
      ))}
    </div>
  );
}
