/*
 * Draws a row with two separate buttons: the name on the left opens the store's page, and the
 * rating on the right opens the ratings of the other side. Both work from the same order, and
 * `isPurchase` decides whether a certified store name can appear and whether the rating is marked
 * as a buyer's.
 */
import { openStorePage } from "@/modules/store/openStorePage";
import { openCounterpartRatings } from "@/modules/transaction/openOrder";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { tapArea } from "@/ui/buttons/tapArea";
import { formatShortNumber } from "@/ui/format/numbers";
import { takeFirstWords } from "@/ui/format/texts";
import { RatingBadge } from "@/ui/products/RatingBadge";
import { StoreName } from "@/ui/products/StoreName";
import { ratingIn } from "../../ratingIn";

/** The store, and the rating of the other side: the seller's for a buyer, the buyer's for a seller. */
export function OtherPartyRow({ order, isPurchase }: { order: TransactionModel; isPurchase: boolean }) {
  const { store, isOrderCertified } = order;
  const { rate, total } = ratingIn(order);
  // Sellers don't get the certified form of their own store: the row then takes the first word of
  // the user's name. The check also narrows `store`, which is why `store.name` below needs no
  // `?.`.
  const isCertified = isPurchase && store?.isCertified === 1;
  // Without any ratings the badge receives `null` instead of a rate, while the count beside it is
  // still printed.
  return (
    <div className="flex items-center justify-between gap-16 px-16 py-12 text-12">
      <button
        type="button"
        onClick={() => openStorePage({ store, isCertified: isOrderCertified })}
        className={`min-w-0 ${tapArea}`}
      >
        <StoreName
          name={isCertified ? store.name : takeFirstWords(store?.user?.name ?? "", 1)}
          isCertified={isCertified}
          isVerified={store?.user?.verificationIdentityStatus === 1}
          isOfficial={store?.isVlStore === 1}
        />
      </button>
      <button
        type="button"
        onClick={() => openCounterpartRatings(order, { isPurchase })}
        className={`flex shrink-0 items-center gap-4 text-ink-300 ${tapArea}`}
      >
        {!isPurchase && "Pembeli"}
        <RatingBadge rating={total ? rate : null} />({formatShortNumber(total)} Rating)
      </button>
    </div>
  );
}
