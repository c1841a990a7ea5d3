import { DividerLine } from "@/ui/DividerLine";
import { formatDate } from "@/ui/format/dates";
import { NetworkAvatar } from "@/ui/NetworkAvatar";
import { NetworkImageView } from "@/ui/NetworkImageView";
import { RegisteredMark } from "@/ui/RegisteredMark";
import { StarRating } from "@/ui/StarRating";
import { showSnackBar } from "@/ui/snackBar";
import { tapArea } from "@/ui/tapArea";
import { openReviewForm } from "../../openReviewForm";
import type { ProductRatingModel } from "../../rating.model";

interface PendingRatingProps {
  order: ProductRatingModel;
  /** The member has bought it. */
  isBuyer: boolean;
  onRated: () => void;
}

/** A finished order, and the stars that the member has given its other side or still can. */
export function PendingRatingCard({ order, isBuyer, onRated }: PendingRatingProps) {
  const { id, product, currentDate, rate, isCanRating } = order;
  const other = isBuyer ? order.store : order.buyer;
  const canRate = isCanRating === 1;
  const openStars = async () => {
    if (!canRate) return showSnackBar("Ulasan tidak ditemukan atau sudah kadaluarsa.", { kind: "error" });
    const { name = null, profilePicturePath: picture = null, totalRating = 0 } = other ?? {};
    if (await openReviewForm({ orderId: id, isBuyer, name, picture, rating: totalRating })) onRated();
  };
  return (
    <article className="px-16 pt-12">
      <div className="flex flex-col gap-12 rounded-8 border border-line p-12 text-12 leading-135">
        <div className="flex items-center gap-12">
          <NetworkImageView url={product?.imageablePath} className="size-48 rounded-4" />
          <div className="flex min-w-0 flex-col gap-4">
            <h2 className="truncate font-medium">{product?.name ?? "-"}</h2>
            {currentDate && <p className="text-ink-300">{formatDate(currentDate, "long")}</p>}
          </div>
        </div>
        <DividerLine />
        <div className="flex items-center gap-8">
          <NetworkAvatar url={other?.profilePicturePath} size={24} />
          <span className="min-w-0 truncate">{other?.name ?? "-"}</span>
          {other?.verificationIdentityStatus === 1 && <RegisteredMark />}
          <button
            type="button"
            aria-label={canRate ? "Beri rating" : `Rating ${rate}`}
            onClick={openStars}
            className={`ml-auto shrink-0 ${tapArea}`}
          >
            <StarRating value={canRate ? 0 : rate} size={20} gap={4} />
          </button>
        </div>
      </div>
    </article>
  );
}
