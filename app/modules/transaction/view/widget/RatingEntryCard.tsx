import { BottomActionBar } from "@/ui/BottomActionBar";
import { StarRating } from "@/ui/StarRating";

/** Ends a deal: a star leads to what the member thinks of the other side. */
export function RatingEntryCard({ isPurchase, onRate }: { isPurchase: boolean; onRate: (rate: number) => void }) {
  return (
    <BottomActionBar shadow padded clearBottomInset>
      <div className="flex flex-col items-center gap-8">
        <span className="font-medium text-12">Beri Rating ke {isPurchase ? "Seller" : "Buyer"}</span>
        <StarRating value={0} onChange={onRate} size={32} gap={12} />
      </div>
    </BottomActionBar>
  );
}
