/*
 * Formats the four given numbers without deriving one from another, so the caller must keep them
 * consistent: 100000 before, a cut of 25000 and 25 percent belong to a price of 75000.
 */
import DiscountIcon from "icon:seal-percent-fill";
import type { Amount } from "@/core/money";
import { formatRupiah, numberToText } from "../format/numbers";

interface DiscountBannerProps {
  price: Amount;
  /** The amount that the buyer saves. */
  cut: number;
  initialPrice: number;
  /**
   * In percent, not as a fraction, and without a sign, since the minus and "%" are added when
   * drawing.
   */
  percent: number;
}

/** The red strip at the bottom of a discounted product's pictures. */
export function DiscountBanner({ price, cut, initialPrice, percent }: DiscountBannerProps) {
  // The icon sticks out at the top right corner, and `overflow-hidden` cuts it off there.
  return (
    <div className="relative flex h-55 flex-col justify-center gap-4 overflow-hidden border-[0.5px] border-danger bg-price px-16 text-12 text-white">
      <DiscountIcon className="absolute -top-6 -right-6 size-64 rotate-12 text-white/25" />
      <p className="flex items-baseline gap-4 leading-none">
        <span className="font-semibold text-16">{formatRupiah(price)}</span>
        Diskon {formatRupiah(cut)}
      </p>
      <p className="flex items-center gap-4 leading-none">
        <span>
          Harga Awal: <s>{formatRupiah(initialPrice)}</s>
        </span>
        <span className="rounded-2 bg-white px-2 font-medium text-10 text-price">-{numberToText(percent)}%</span>
      </p>
    </div>
  );
}
