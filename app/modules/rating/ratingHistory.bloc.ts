import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { ProductRatingModel } from "./rating.model";
import { getRatingHistory } from "./rating.service";

export const ProductRatingEvent = events<{
  getProductRatingList: void;
  /** Reloads the list after a review, and keeps the scroll position. */
  renew: void;
  loadMore: void;
}>("ProductRatingEvent");

export const ProductRatingState = record("ProductRatingState", {
  listRating: value<PagedList<ProductRatingModel>>(noList),
});
export type ProductRatingState = RecordOf<typeof ProductRatingState>;

/** The member's finished orders, either as a buyer or as a seller, with the ratings that the member has given. */
export class RatingHistoryBloc extends Bloc<EventOf<typeof ProductRatingEvent>, ProductRatingState> {
  readonly #orders = pagedList(this, "listRating", (page, _: true, signal) =>
    getRatingHistory(this.role, page, signal),
  );
  protected readonly handlers = this.define({
    getProductRatingList: latest((_, work) => this.#orders.load(true, work), { group: "list" }),
    renew: latest((_, work) => this.#orders.renew(work), { group: "list" }),
    loadMore: droppable((_, work) => this.#orders.loadMore(work), { group: "list" }),
  });

  constructor(readonly role: "buyer" | "store") {
    super(ProductRatingState());
    this.add(ProductRatingEvent.getProductRatingList());
  }
}
