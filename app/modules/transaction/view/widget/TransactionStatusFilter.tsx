/*
 * Draws a strip of chips, one for each status on the buyer's or the seller's side, and reports a
 * press through `onSelect`. The parent holds the choice; the strip only follows it by scrolling
 * the chosen chip to the middle.
 */
import { useEffect, useRef } from "react";
import { lineWhenScrolled } from "@/ui/lineWhenScrolled";
import { SelectableChip } from "@/ui/SelectableChip";
import { orderStatusLabel, purchaseStatuses, saleStatuses, type TransactionStatusType } from "../../orderStatus";

interface TransactionStatusFilterProps {
  isPurchase: boolean;
  selectedStatus: TransactionStatusType;
  onSelect: (status: TransactionStatusType) => void;
}

/** Narrows a list of orders to those of one status. The chosen one is always in view, whoever has chosen it. */
export function TransactionStatusFilter({ isPurchase, selectedStatus, onSelect }: TransactionStatusFilterProps) {
  const strip = useRef<HTMLDivElement>(null);
  const statuses = isPurchase ? purchaseStatuses : saleStatuses;
  // A status that this side's list lacks gives -1. No button is found at that index, so the strip
  // stays where it is.
  const selected = statuses.indexOf(selectedStatus);
  useEffect(() => {
    // Centres the chip: one of width 80 at offset 300 in a row of width 360 gives 300 - (360 - 80)
    // / 2 = 160.
    const row = strip.current;
    const chip = row?.querySelectorAll("button")[selected];
    // `scrollIntoView` would turn the tabs around the list, too
    if (row && chip) row.scrollTo({ left: chip.offsetLeft - (row.clientWidth - chip.clientWidth) / 2 });
  }, [selected]);

  return (
    <div ref={lineWhenScrolled} className="relative z-10 bg-white">
      <div
        ref={strip}
        className="mask-r-from-94% scrollbar-none relative flex gap-8 overflow-x-auto overscroll-x-contain scroll-smooth px-16 py-10 motion-reduce:scroll-auto"
      >
        {statuses.map((status) => (
          <SelectableChip
            key={status}
            look="filled"
            label={orderStatusLabel(status).label}
            selected={status === selectedStatus}
            onPress={() => onSelect(status)}
          />
        ))}
      </div>
    </div>
  );
}
