/*
 * Shows games as a row of cards of fixed width, or a message if there are none. `WaitingTopups`
 * stands in while there is no list yet, and the caller decides which of the two to render. The
 * cards handle taps themselves, and `isVoucher` applies to the whole row.
 */
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { TopupCategoryCard } from "./TopupCategoryCard";
import type { VoucherTopupCategoryModel } from "./topup.model";

interface TopupStripProps {
  categories: readonly VoucherTopupCategoryModel[];
  isVoucher: boolean;
}

/** A row of games with top-ups or vouchers. It scrolls sideways. */
export function TopupStrip({ categories, isVoucher }: TopupStripProps) {
  if (!categories.length) return <p className="py-24 text-center text-12 text-ink-300">Oops, Belum Ada Produk</p>;
  return (
    <ul className="scrollbar-none flex gap-8 overflow-x-auto p-12">
      {categories.map((category) => (
        <li key={category.slug} className="w-90 shrink-0">
          <TopupCategoryCard category={category} isVoucher={isVoucher} className="h-60" />
        </li>
      ))}
    </ul>
  );
}

/** The placeholder for `TopupStrip` while the games load. */
export function WaitingTopups() {
  // Repeats the gap, padding and card width of `TopupStrip`, so the row keeps its layout when the
  // cards arrive.
  return (
    <SkeletonShimmer>
      <div className="flex gap-8 p-12">
        {Array.from({ length: 5 }, (_, key) => (
          <div key={key} className="flex flex-col gap-4">
            <SkeletonBox height={60} className="w-90 rounded-8" />
            <SkeletonBox className="h-12 w-90 rounded-4" />
          </div>
        ))}
      </div>
    </SkeletonShimmer>
  );
}
