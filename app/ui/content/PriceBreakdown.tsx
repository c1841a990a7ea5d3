import type { ReactNode } from "react";
import type { Amount } from "@/core/money";
import { formatRupiah } from "../format/numbers";
import { SkeletonBox } from "../loading/SkeletonShimmer";
import { type Color, colorOf } from "../scale";
import { DividerLine } from "./DividerLine";

export interface PriceRow<Shown = Amount> {
  label: string;
  /** In rupiah. An unknown amount (null) is shown as "-", or as a skeleton while it is loading. */
  amount: Shown;
  /** An info icon beside the label. */
  info?: ReactNode;
  /** The colour of the amount. */
  color?: Color;
}

/** A row whose amount may also be a text, which is shown as it is. */
type ShownRow = PriceRow<Amount | string>;

interface PriceBreakdownProps {
  rows: readonly ShownRow[];
  /** Further content above the total. */
  children?: ReactNode;
  total?: ShownRow;
  /** Unknown amounts are still loading. */
  isWaiting?: boolean;
}

/** Lists what a price consists of. */
export function PriceBreakdown({ rows, children, total, isWaiting }: PriceBreakdownProps) {
  return (
    <section className="flex w-full flex-col gap-8 text-12">
      <h2 className="mb-4 font-semibold text-14">Rincian Pembayaran</h2>
      <PriceRows rows={rows} isWaiting={isWaiting} />
      {children}
      {total && (
        <>
          <DividerLine verticalMargin={4} />
          <div className="font-semibold">
            <Row {...total} isWaiting={isWaiting} />
          </div>
        </>
      )}
    </section>
  );
}

/** Only the rows, without title and total. */
export const PriceRows = ({ rows, isWaiting }: Pick<PriceBreakdownProps, "rows" | "isWaiting">) =>
  rows.map((row) => <Row key={row.label} {...row} isWaiting={isWaiting} />);

function Row({ label, amount, info, color = "ink", isWaiting = false }: ShownRow & { isWaiting?: boolean }) {
  return (
    <div className="flex min-h-20 items-center justify-between gap-12">
      <span className="flex min-w-0 items-center">
        {label}
        {info}
      </span>
      {amount === null && isWaiting ? (
        <SkeletonBox className="h-14 w-64 rounded-4" />
      ) : (
        <span style={{ color: colorOf(color) }}>{typeof amount === "string" ? amount : formatRupiah(amount)}</span>
      )}
    </div>
  );
}
