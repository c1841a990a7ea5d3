/*
 * Provides the tappable row of a picker list and the placeholder shown while such a list loads.
 * The row renders an `li`, so it has to sit inside a list element.
 */
import NextIcon from "icon:caret-right";
import type { ReactNode } from "react";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";

interface PickerRowProps {
  label: string;
  /**
   * False and missing mean the same: `aria-current` is then left out altogether.
   */
  selected?: boolean;
  onPress: () => void;
  /** Shown after the label. */
  children?: ReactNode;
}

/** One choice in a list, with a thin line below. */
export const PickerRow = ({ label, selected, onPress, children }: PickerRowProps) => (
  <li className="border-line border-b">
    <button
      type="button"
      aria-current={selected || undefined}
      onClick={onPress}
      className="flex min-h-48 w-full ring-inside items-center gap-8 px-16 py-12 text-left text-12 leading-135 active:bg-surface"
    >
      <span className={selected ? "font-semibold text-brand" : ""}>{label}</span>
      {children}
      <NextIcon className="ml-auto size-16" />
    </button>
  </li>
);

/**
 * Even rows get the short box and odd rows the long one, so row 0 is "w-100" and row 1 is "w-160",
 * which looks like labels of differing length.
 */
export const PickerSkeleton = () => (
  <SkeletonShimmer>
    <div className="flex flex-col gap-28 px-16 py-14">
      {Array.from({ length: 10 }, (_, row) => (
        <SkeletonBox key={row} className={`h-20 rounded-4 ${row % 2 ? "w-160" : "w-100"}`} />
      ))}
    </div>
  </SkeletonShimmer>
);
