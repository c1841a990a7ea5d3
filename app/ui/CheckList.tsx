import { equal } from "@/core/equal";
import { CheckboxRow } from "./CheckboxRow";

interface CheckListProps<T> {
  items: readonly T[];
  selected: readonly T[];
  /** Gets the tapped item, whether it was ticked or not. */
  onChange: (item: T) => void;
  labelOf: (item: T) => string;
}

/** Check boxes under each other, between thin lines. */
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
