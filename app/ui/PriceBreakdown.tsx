import type { ReactNode } from "react";
import { DividerLine } from "./DividerLine";
import { formatRupiah } from "./format/numbers";
import { SkeletonBox } from "./SkeletonShimmer";
import { type Color, colorOf } from "./scale";

export interface PriceRow<Amount = number | null> {
  label: string;
  /** In rupiah; null while it is not known. */
  amount: Amount;
  /** A mark beside the label that explains it. */
  info?: ReactNode;
  /** Of the amount. */
  color?: Color;
}

/** An amount may also be a text, as "-" for a fee that there is none of. */
type ShownRow = PriceRow<number | string | null>;

interface PriceBreakdownProps {
  rows: readonly ShownRow[];
  /** What else there is to say before the total. */
  children?: ReactNode;
  total?: ShownRow;
}

/** What a price is made of, and the total where nothing else tells it. */
export function PriceBreakdown({ rows, children, total }: PriceBreakdownProps) {
  return (
    <section className="flex w-full flex-col gap-8 text-12">
      <h2 className="mb-4 font-semibold text-14">Rincian Pembayaran</h2>
      <PriceRows rows={rows} />
      {children}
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

/** The rows alone. */
export const PriceRows = ({ rows }: { rows: readonly ShownRow[] }) =>
  rows.map((row) => <Row key={row.label} {...row} />);

function Row({ label, amount, info, color = "ink" }: ShownRow) {
  return (
    <div className="flex min-h-20 items-center justify-between gap-12">
      <span className="flex min-w-0 items-center">
        {label}
        {info}
      </span>
      {amount === null ? (
        <SkeletonBox className="h-14 w-64 rounded-4" />
      ) : (
        <span style={{ color: colorOf(color) }}>{typeof amount === "number" ? formatRupiah(amount) : amount}</span>
      )}
    </div>
  );
}
