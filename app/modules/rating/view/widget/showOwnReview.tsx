/*
 * Shows one review in a bottom sheet. The opened sheet creates a bloc from the order and the side
 * of the member, and `LoadedView` turns the bloc's `review` into a skeleton, a failure or the
 * card. A retry sends `started` to the same bloc.
 */
import { useBloc, usePageBloc } from "@/core/useBloc";
import { LoadedView } from "@/ui/loading/LoadedView";
import { Skeleton } from "@/ui/loading/Skeleton";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { OwnReviewBloc, OwnReviewEvent } from "../../ownReview.bloc";
import { ReviewCard } from "../../ReviewCard";
import type { ProductRatingModel } from "../../rating.model";

/** Shows the member's own review of the other side of an order. */
export const showOwnReview = (order: ProductRatingModel, isBuyer: boolean) =>
  showBottomSheetView(() => <OwnReview order={order} isBuyer={isBuyer} />);

function OwnReview({ order, isBuyer }: { order: ProductRatingModel; isBuyer: boolean }) {
  // The bloc is given as a factory, so a render does not construct one by itself.
  const [review, bloc] = useBloc(
    usePageBloc(() => new OwnReviewBloc(order, isBuyer)),
    (state) => state.review,
  );
  // The frame stays outside `LoadedView`, so the title and the close button do not depend on the
  // load.
  return (
    <SheetFrame title="Ulasan Kamu" showClose>
      <LoadedView
        of={review}
        retry={() => bloc.add(OwnReviewEvent.started())}
        skeleton={<Skeleton preset="cardList" count={1} cardHeight={96} gapAbove={false} padded={false} />}
        failure="section"
      >
        {(found) => (
          <div className="-mx-16 *:border-none">
            <ReviewCard review={found} />
          </div>
        )}
      </LoadedView>
    </SheetFrame>
  );
}
