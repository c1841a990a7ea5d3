import { lazyScreen } from "@/core/lazyScreen";
import { showBottomSheetView } from "@/ui/popups/sheet";

/** The seller or buyer that a review is about, and the member's order with them. */
export interface Reviewed {
  readonly orderId: number;
  /** True if the member has bought and rates the seller. Otherwise, the member rates the buyer. */
  readonly isBuyer: boolean;
  readonly name: string | null;
  readonly picture: string | null;
  /** The average rating of the seller or buyer so far; null or 0 if there is none. */
  readonly rating: number | null;
}

const ReviewForm = lazyScreen(() => import("./view/widget/ReviewForm"));

/**
 * Opens the form for a review, starting with the number of stars that the member has tapped. Resolves to the server's
 * message, which may be empty. Resolves to undefined if the form closes before the server has confirmed a review.
 */
export const openReviewForm = (about: Reviewed, rate: number): Promise<string | undefined> =>
  showBottomSheetView<string>(() => <ReviewForm about={about} firstRate={rate} />);
