import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { StarRating } from "@/ui/fields/StarRating";

/** Asks for a rating of the other side when an order is complete. A tap on a star opens the review form. */
export function RatingEntryCard({ isPurchase, onRate }: { isPurchase: boolean; onRate: (rate: number) => void }) {
  return (
    <BottomActionBar>
      <div className="flex flex-col items-center gap-8">
        <span className="font-medium text-12">Beri Rating ke {isPurchase ? "Seller" : "Buyer"}</span>
        <StarRating value={0} onChange={onRate} size={32} gap={12} />
      </div>
    </BottomActionBar>
  );
}
