import type { ReactNode } from "react";
import { DividerLine } from "./DividerLine";
import { formatRupiah } from "./format/numbers";
import { SkeletonBox } from "./SkeletonShimmer";
import { type Color, colorOf } from "./scale";

export interface PriceRow {
  label: string;
  /** In rupiah; null while it is not known. */
  amount: number | null;
  /** A mark beside the label that explains it. */
  info?: ReactNode;
  /** Of the amount. */
  color?: Color;
}

/** What a price is made of, and the total where nothing else tells it. */
export function PriceBreakdown({ rows, total }: { rows: readonly PriceRow[]; total?: PriceRow }) {
  return (
    <section className="flex w-full flex-col gap-8 text-12">
      <h2 className="mb-4 font-semibold text-14">Rincian Pembayaran</h2>
      {rows.map((row) => (
        <Row key={row.label} {...row} />
      ))}
      {total && (
        <>
          <DividerLine verticalMargin={4} />
          <div className="font-semibold">
            <Row {...total} />
          </div>
        </>
      )}
    </section>
  );
}

function Row({ label, amount, info, color = "ink" }: PriceRow) {
  return (
    <div className="flex min-h-20 items-center justify-between gap-12">
      <span className="flex min-w-0 items-center">
        {label}
        {info}
      </span>
      {amount === null ? (
        <SkeletonBox className="h-14 w-64 rounded-4" />
      ) : (
        <span style={{ color: colorOf(color) }}>{formatRupiah(amount)}</span>
      )}
    </div>
  );
}
