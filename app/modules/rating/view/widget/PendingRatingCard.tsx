/*
 * Draws one finished order with the other side's name and a row of stars that works in two ways.
 * While the order can be rated, tapping the stars opens the review form with that number.
 * Otherwise the stars show the rating already given, and a tap opens the member's own review or an
 * error message. The card stores no rating itself, so a new one appears only after the parent has
 * reloaded the order.
 */
import { tapArea } from "@/ui/buttons/tapArea";
import { DividerLine } from "@/ui/content/DividerLine";
import { StarRating } from "@/ui/fields/StarRating";
import { formatDate } from "@/ui/format/dates";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { showSnackBar } from "@/ui/popups/snackBar";
import { RegisteredMark } from "@/ui/products/RegisteredMark";
import { openReviewForm } from "../../openReviewForm";
import type { ProductRatingModel } from "../../rating.model";
import { reviewNotFound } from "../../rating.service";
import { showOwnReview } from "./showOwnReview";

interface PendingRatingProps {
  order: ProductRatingModel;
  /** Whether the member is the buyer. */
  isBuyer: boolean;
  /**
   * Called only after a confirmed review, so that the parent can fetch the order with its new
   * rating.
   */
  onRated: () => void;
}

/** A finished order, with the stars for the other side. The member can give them only for a limited time. */
export function PendingRatingCard({ order, isBuyer, onRated }: PendingRatingProps) {
  const { id, product, currentDate, rate, isCanRating } = order;
  // Can be missing, so every use below has a fallback.
  const other = isBuyer ? order.store : order.buyer;
  // Only 1 lets the member rate: 0 and a missing value both lead to the read-only stars.
  const canRate = isCanRating === 1;
  const give = async (stars: number) => {
    // Without the other side, the form gets null for the name and the picture, and 0 for the
    // rating.
    const { name = null, profilePicturePath: picture = null, totalRating = 0 } = other ?? {};
    const confirmation = await openReviewForm({ orderId: id, isBuyer, name, picture, rating: totalRating }, stars);
    // `undefined` means that the form closed without a confirmation, and then there is nothing to
    // reload. An empty confirmation would still count as rated.
    if (confirmation !== undefined) onRated();
  };
  const look = () => {
    // An order with 0 stars has no review to look for, so the tap shows the message that
    // `findOwnReview` also fails with when its search finds nothing.
    if (rate) showOwnReview(order, isBuyer);
    else showSnackBar(reviewNotFound, { kind: "error" });
  };
  return (
    <article className="px-16 pb-12">
      <div className="flex flex-col gap-12 rounded-8 border border-line p-12 text-12 leading-135">
        <div className="flex items-center gap-12">
          <NetworkImageView url={product?.imageablePath} className="size-48 rounded-8" />
          <div className="flex min-w-0 flex-col gap-2">
            <h2 className="truncate font-medium text-black">{product?.name ?? "-"}</h2>
            {currentDate && <p className="text-10 text-grey-mid">{formatDate(currentDate, "long")}</p>}
          </div>
        </div>
        <DividerLine />
        <div className="flex items-center gap-8">
          <NetworkAvatar url={other?.profilePicturePath} size={24} />
          <span className="min-w-0 truncate">{other?.name ?? "-"}</span>
          {other?.verificationIdentityStatus === 1 && <RegisteredMark />}
          {canRate ? (
            <fieldset aria-label="Beri rating" className="-my-8 ml-auto shrink-0">
              <StarRating value={0} onChange={give} size={20} gap={8} />
            </fieldset>
          ) : (
            <button
              type="button"
              aria-label={`Rating ${rate}`}
              onClick={look}
              className={`ml-auto shrink-0 ${tapArea}`}
            >
              <StarRating value={rate} size={20} gap={8} />
            </button>
          )}
        </div>
      </div>
    </article>
  );
}
