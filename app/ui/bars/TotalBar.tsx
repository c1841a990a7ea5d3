import DownIcon from "icon:caret-down";
import UpIcon from "icon:caret-up";
import { type ComponentProps, type ReactNode, useState } from "react";
import type { Amount } from "@/core/money";
import { Button, type ButtonProps } from "../buttons/Button";
import { tapArea } from "../buttons/tapArea";
import { DividerLine } from "../content/DividerLine";
import { PriceRows } from "../content/PriceBreakdown";
import { SideStatusCard } from "../content/SideStatusCard";
import { formatRupiah } from "../format/numbers";
import { SkeletonBox } from "../loading/SkeletonShimmer";
import { BottomActionBar } from "./BottomActionBar";

interface TotalBarProps {
  label?: string;
  /** In rupiah. An unknown total (null) is shown as a skeleton while the button is loading. */
  total: Amount;
  /** The parts of the total. A tap on the total shows or hides them. */
  rows?: ComponentProps<typeof PriceRows>["rows"];
  /** A note that the buyer should read before paying. */
  note?: string;
  button: ButtonProps;
}

/** The bar at the bottom of a page where the user buys or pays, with the total and the button to continue. */
export function TotalBar({ label = "Total Bayar", total, rows, note, button }: TotalBarProps) {
  const [isExpanded, setExpanded] = useState(false);
  const Chevron = isExpanded ? DownIcon : UpIcon;
  return (
    <BottomActionBar>
      {rows && isExpanded && (
        <div className="flex flex-col gap-8 text-12">
          <PriceRows rows={rows} />
          <DividerLine verticalMargin={8} />
        </div>
      )}
      {note && (
        <div className="pb-12">
          <SideStatusCard type="warning">{note}</SideStatusCard>
        </div>
      )}
      <div className="flex items-center justify-between gap-16">
        {rows ? (
          <button
            type="button"
            aria-expanded={isExpanded}
            onClick={() => setExpanded(!isExpanded)}
            className={`text-left ${tapArea}`}
          >
            <Total label={label} total={total} isWaiting={button.loading}>
              <Chevron className="size-16" />
            </Total>
          </button>
        ) : (
          <Total label={label} total={total} isWaiting={button.loading} />
        )}
        <div className="w-160">
          <Button {...button} />
        </div>
      </div>
    </BottomActionBar>
  );
}

interface TotalProps {
  label: string;
  total: Amount;
  isWaiting?: boolean;
  /** An icon before the label. */
  children?: ReactNode;
}

function Total({ label, total, isWaiting = false, children: mark }: TotalProps) {
  return (
    <span className="flex flex-col gap-4 text-12">
      <span className="flex items-center gap-4">
        {mark}
        {label}
      </span>
      {/* announced by screen readers, since choices further up the page can change the total */}
      <span aria-live="polite" className="flex">
        {total === null && isWaiting ? (
          <SkeletonBox className="h-18 w-90 rounded-4" />
        ) : (
          <strong className="font-semibold text-16 leading-12">{formatRupiah(total)}</strong>
        )}
      </span>
    </span>
  );
}
