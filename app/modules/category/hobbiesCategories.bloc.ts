import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { getFeedsProducts } from "../feed/feed.service";
import type { FeedRequest } from "../feed/feedQuery";
import type { FilterChoice } from "../filter/openFilterSheet";
import type { ProductModel } from "../product/product.model";

export const HobbiesCategoriesEvent = events<{
  /** The whole category, without a filter. */
  started: void;
  submitFilter: { choice: FilterChoice };
  refresh: void;
  loadMore: void;
}>("HobbiesCategoriesEvent");

export const HobbiesCategoriesState = record("HobbiesCategoriesState", {
  products: value<PagedList<ProductModel, FeedRequest>>(noList),
});
export type HobbiesCategoriesState = RecordOf<typeof HobbiesCategoriesState>;

const group = "products";

/** The products of one category. Each page has its own, since one can be opened above another. */
export class HobbiesCategoriesBloc extends Bloc<EventOf<typeof HobbiesCategoriesEvent>, HobbiesCategoriesState> {
  readonly #products = pagedList(this, "products", getFeedsProducts);

  protected readonly handlers = this.define({
    started: latest((_, work) => this.#products.load({ categoryId: this.categoryId }, work), { group }),
    submitFilter: latest(({ choice }, work) => this.#products.load({ categoryId: this.categoryId, ...choice }, work), {
      group,
    }),
    refresh: latest((_, work) => this.#products.refresh(work), { group }),
    loadMore: droppable((_, work) => this.#products.loadMore(work), { group }),
  });

  /** Without a category there is nothing to show. */
  constructor(private readonly categoryId: number | null) {
    super(HobbiesCategoriesState());
    if (categoryId !== null) this.add(HobbiesCategoriesEvent.started());
  }
}
