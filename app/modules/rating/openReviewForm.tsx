import { lazyScreen } from "@/core/lazyScreen";
import { showBottomSheetView } from "@/ui/sheet";

/** Whom a review is about, by an order with him. */
export interface Reviewed {
  readonly orderId: number;
  /** The member has bought and rates the seller; otherwise the other way round. */
  readonly isBuyer: boolean;
  readonly name: string | null;
  readonly picture: string | null;
  /** What others gave him so far; nothing or 0 for nobody yet. */
  readonly rating: number | null;
}

const ReviewForm = lazyScreen(() => import("./view/widget/ReviewForm"));

/**
 * Asks a member for his review, which begins with the star that he has tapped. Promises the server's word once it has
 * one, and that may be an empty text.
 */
export const openReviewForm = (about: Reviewed, rate: number): Promise<string | undefined> =>
  showBottomSheetView<string>(() => <ReviewForm about={about} firstRate={rate} />);
