import ClockIcon from "icon:clock";
import FireIcon from "icon:fire-fill";
import { pushNamedRoute } from "@/core/navigator";
import { pageData } from "@/core/page";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { marketplacePictureUrl } from "@/ui/pictures/pictureUrl";
import type { VoucherTopupCategoryModel } from "./topup.model";

interface TopupCategoryCardProps {
  category: VoucherTopupCategoryModel;
  isVoucher: boolean;
  /** Sets the height of the picture, such as `h-60`. */
  className: string;
}

/** The card of a game. A tap opens the page where the game's top-ups or vouchers are sold. */
export function TopupCategoryCard({ category, isVoucher, className }: TopupCategoryCardProps) {
  const { name, slug, image, status, isPopular } = category;
  const isDisabled = status === "disabled" || !slug;
  return (
    <button
      type="button"
      disabled={isDisabled}
      onClick={() => openTopup(category, isVoucher)}
      className="flex w-full flex-col gap-4 text-10 leading-135 transition-opacity active:opacity-70"
    >
      <span className={`relative block w-full overflow-hidden rounded-8 ${className}`}>
        <NetworkImageView url={categoryPictureUrl(image)} className={`size-full ${isDisabled ? "grayscale" : ""}`} />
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
      <span className="w-full truncate text-center">{name ?? "-"}</span>
    </button>
  );
}

export function openTopup(category: VoucherTopupCategoryModel, isVoucher: boolean) {
  const about = { is_voucher: isVoucher, category_slug: category.slug ?? "" };
  tappedCategories.to(pushNamedRoute("topup-game-checkout", about).entry, category);
}

/** The category of the tapped card. The page that opens shows its name and picture while it loads. */
export const tappedCategories = pageData<VoucherTopupCategoryModel>();

export const categoryPictureUrl = (image: string | null | undefined) =>
  marketplacePictureUrl(image && `master/${image}`);
