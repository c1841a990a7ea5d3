import { BottomActionBar } from "./BottomActionBar";
import { Button, type ButtonProps } from "./Button";
import { formatRupiah } from "./format/numbers";
import { SkeletonBox } from "./SkeletonShimmer";

interface TotalBarProps {
  /** In rupiah; null while it is not known. */
  total: number | null;
  button: ButtonProps;
}

/** The foot of a page on which something is bought: what it costs, and the way on. */
export function TotalBar({ total, button }: TotalBarProps) {
  return (
    <BottomActionBar shadow padded clearBottomInset>
      <div className="flex items-center justify-between gap-16">
        <div className="flex flex-col gap-4 text-12">
          Total Bayar
          {total === null ? (
            <SkeletonBox className="h-18 w-90 rounded-4" />
          ) : (
            <strong className="font-semibold text-16 leading-12">{formatRupiah(total)}</strong>
          )}
        </div>
        <div className="w-160">
          <Button fullWidth {...button} />
        </div>
      </div>
    </BottomActionBar>
  );
}
