import StarIcon from "icon:star";
import { BottomActionBar } from "@/ui/BottomActionBar";

/** Ends a deal: the stars lead to what the member thinks of the other side. */
export function RatingEntryCard({ isPurchase, onPress }: { isPurchase: boolean; onPress: () => void }) {
  return (
    <BottomActionBar shadow padded clearBottomInset>
      <button type="button" onClick={onPress} className="flex w-full flex-col items-center gap-12">
        <span className="font-medium text-12">Beri Rating ke {isPurchase ? "Seller" : "Buyer"}</span>
        <span className="flex gap-12 text-star">
          {[1, 2, 3, 4, 5].map((star) => (
            <StarIcon key={star} className="size-32" />
          ))}
        </span>
      </button>
    </BottomActionBar>
  );
}
