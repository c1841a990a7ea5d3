import type { ReactNode } from "react";
import type { Amount } from "@/core/money";
import { DividerLine } from "./DividerLine";
import { formatRupiah } from "./format/numbers";
import { SkeletonBox } from "./SkeletonShimmer";
import { type Color, colorOf } from "./scale";

export interface PriceRow<Shown = Amount> {
  label: string;
  /** In rupiah; "-" stands for one that nobody knows. */
  amount: Shown;
  /** A mark beside the label that explains it. */
  info?: ReactNode;
  /** Of the amount. */
  color?: Color;
}

/** An amount may also be a text, as "-" for a fee that there is none of. */
type ShownRow = PriceRow<Amount | string>;

interface PriceBreakdownProps {
  rows: readonly ShownRow[];
  /** What else there is to say before the total. */
  children?: ReactNode;
  total?: ShownRow;
  /** What is not known yet is on its way. */
  isWaiting?: boolean;
}

/** What a price is made of, and the total where nothing else tells it. */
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

/** The rows alone. */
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
