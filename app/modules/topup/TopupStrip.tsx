import ClockIcon from "icon:clock";
import FireIcon from "icon:fire-fill";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { NetworkImageView } from "@/ui/NetworkImageView";
import { masterPictureUrl } from "@/ui/pictureUrl";
import { SkeletonBox, SkeletonShimmer } from "@/ui/SkeletonShimmer";
import { VoucherTopupBloc, VoucherTopupEvent } from "./topup.bloc";
import type { VoucherTopupCategoryModel } from "./topup.model";

interface TopupStripProps {
  categories: readonly VoucherTopupCategoryModel[];
  isVoucher: boolean;
}

/** The games that credit or vouchers are sold for, side by side. */
export function TopupStrip({ categories, isVoucher }: TopupStripProps) {
  if (!categories.length) return <p className="py-24 text-center text-12 text-ink-300">Oops, Belum Ada Produk</p>;
  return (
    <ul className="scrollbar-none flex gap-8 overflow-x-auto p-12">
      {categories.map((category) => (
        <li key={category.slug}>
          <CategoryCard category={category} isVoucher={isVoucher} />
        </li>
      ))}
    </ul>
  );
}

function CategoryCard({ category, isVoucher }: { category: VoucherTopupCategoryModel; isVoucher: boolean }) {
  const { name, slug, image, status, isPopular } = category;
  const isDisabled = status === "disabled";
  const open = () => {
    read(VoucherTopupBloc).add(VoucherTopupEvent.voucherCategory({ categorySlug: slug ?? "" }));
    pushNamedRoute("topup-game-checkout", { is_voucher: isVoucher });
  };
  return (
    <button
      type="button"
      disabled={isDisabled}
      onClick={open}
      className="flex w-90 flex-col gap-4 text-10 transition-opacity active:opacity-70"
    >
      <span className="relative block h-60 overflow-hidden rounded-8">
        <NetworkImageView
          url={masterPictureUrl(image && `master/${image}`)}
          className={`size-full ${isDisabled ? "grayscale" : ""}`}
        />
        {isDisabled && (
          <span className="absolute inset-0 flex items-center justify-center gap-2 bg-black/50 text-white">
            <ClockIcon className="size-12" />
            Unavailable
          </span>
        )}
        {isPopular === 1 && !isDisabled && (
          <span className="absolute inset-x-0 bottom-0 flex items-center justify-center gap-2 bg-linear-to-r from-[#f07b1d] to-[#8a4a1c] py-2 text-8 text-white">
            <FireIcon className="size-8" />
            Produk Populer
          </span>
        )}
      </span>
      <span className="w-full truncate text-center">{name}</span>
    </button>
  );
}

/** Stands in its place until they are there. */
export function WaitingTopups() {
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
