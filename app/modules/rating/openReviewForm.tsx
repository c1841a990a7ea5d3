import { lazyScreen } from "@/core/lazyScreen";
import { showBottomSheetView } from "@/ui/popups/sheet";

/** The person that a review is about, and the member's order with them. */
export interface Reviewed {
  readonly orderId: number;
  /** True if the member has bought and rates the seller. Otherwise, the member rates the buyer. */
  readonly isBuyer: boolean;
  readonly name: string | null;
  readonly picture: string | null;
  /** The person's average rating so far; null or 0 if there is none. */
  readonly rating: number | null;
}

const ReviewForm = lazyScreen(() => import("./view/widget/ReviewForm"));

/**
 * Opens the form for a review, starting with the number of stars that the member has tapped. Resolves to the server's
 * message, which may be empty. Resolves to undefined if no review was sent.
 */
export const openReviewForm = (about: Reviewed, rate: number): Promise<string | undefined> =>
  showBottomSheetView<string>(() => <ReviewForm about={about} firstRate={rate} />);
