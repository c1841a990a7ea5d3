import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type RecordOf, record, value } from "@/core/record";
import { getFeedsProducts } from "../feed/feed.service";
import type { FeedRequest } from "../feed/feedQuery";
import { noProducts, type ProductList, productList } from "../feed/productList";
import type { FilterChoice } from "../filter/openFilterSheet";

export const HobbiesCategoriesEvent = events<{
  /** The whole category, without a filter. */
  started: void;
  submitFilter: { choice: FilterChoice };
  refresh: void;
  loadMore: void;
}>("HobbiesCategoriesEvent");

export const HobbiesCategoriesState = record("HobbiesCategoriesState", {
  products: value<ProductList<FeedRequest>>(noProducts),
});
export type HobbiesCategoriesState = RecordOf<typeof HobbiesCategoriesState>;

const group = "products";

/** The products of one category. Each page has its own, since one can be opened above another. */
export class HobbiesCategoriesBloc extends Bloc<EventOf<typeof HobbiesCategoriesEvent>, HobbiesCategoriesState> {
  readonly #products = productList(this, getFeedsProducts);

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
