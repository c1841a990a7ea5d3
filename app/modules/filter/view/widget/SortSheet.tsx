/*
 * Lets the user pick one sort order from a list and confirm it. Tapping a row only changes local
 * state; the choice reaches the caller through `onApply` when Terapkan is pressed. Batal closes
 * the sheet and drops the choice.
 */
import SortIcon from "icon:sort-ascending";
import { useState } from "react";
import { usePage } from "@/core/page";
import { Button, ButtonPair } from "@/ui/buttons/Button";
import { RadioRow } from "@/ui/fields/RadioRow";
import { SheetFrame } from "@/ui/popups/sheet";
import type { FeedFilter } from "../../productQuery";

export interface SortOrder {
  readonly sort: FeedFilter;
  readonly label: string;
}

interface SortSheetProps {
  orders: readonly SortOrder[];
  initialSort: FeedFilter;
  /** Shows an icon before the title. */
  showIcon?: boolean;
  hasCancel?: boolean;
  /**
   * Also called when the selection is still `initialSort`, so a caller that wants to skip needless
   * work must compare. The sheet doesn't close itself after this call.
   */
  onApply: (sort: FeedFilter) => void;
}

export function SortSheet({ orders, initialSort, showIcon = false, hasCancel = true, onApply }: SortSheetProps) {
  const page = usePage();
  // `initialSort` counts only on the first render; a later change of the prop doesn't move the
  // selection.
  const [selectedSort, setSelectedSort] = useState(initialSort);
  const apply = { label: "Terapkan", onPress: () => onApply(selectedSort) };
  return (
    <SheetFrame
      title={
        <span className="flex items-center gap-8">
          {showIcon && <SortIcon className="size-20" />}
          Sort
        </span>
      }
      footer={
        hasCancel ? (
          <ButtonPair left={{ label: "Batal", onPress: () => page.close() }} right={apply} />
        ) : (
          <Button {...apply} />
        )
      }
    >
      <div className="divide-y divide-line">
        {orders.map(({ sort, label }) => (
          <RadioRow
            key={sort}
            label={label}
            selected={sort === selectedSort}
            onPress={() => setSelectedSort(sort)}
            mark="end"
          />
        ))}
      </div>
    </SheetFrame>
  );
}
