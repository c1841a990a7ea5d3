/*
 * Loads the seller's product reviews into one state field, first on creation and again with each
 * "started" event, which ConsignLandingPage adds when it renews.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { getProductReviews } from "@/modules/consign/sellerProduct.service";
import type { DataProductReviewModel } from "@/modules/product/productReview.model";

export const ProductReviewsEvent = events<{ started: void }>("ProductReviewsEvent");

export const ProductReviewsState = record("ProductReviewsState", {
  productReviews: value<Loaded<DataProductReviewModel>>(waiting),
});
export type ProductReviewsState = RecordOf<typeof ProductReviewsState>;

/** The first products of the list "Daftar Produk", for the preview in the tab "Consign". */
export class ProductReviewsBloc extends Bloc<EventOf<typeof ProductReviewsEvent>, ProductReviewsState> {
  /**
   * With "latest", a new "started" supersedes a running one, and the signal lets the older request
   * be aborted, so that an old answer can't overwrite a newer one.
   */
  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "productReviews", getProductReviews(work.signal), work)),
  });

  constructor() {
    super(ProductReviewsState());
    this.add(ProductReviewsEvent.started());
  }
}
