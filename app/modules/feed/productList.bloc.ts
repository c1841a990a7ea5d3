import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type ListPage, noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { ProductModel } from "../product/product.model";
import type { FeedRequest } from "./feedQuery";

export const ProductListEvent = events<{
  /** Takes the place of every earlier choice; an empty one lifts them all. */
  choose: { choice: FeedRequest };
  refresh: void;
  loadMore: void;
}>("ProductListEvent");

export const ProductListState = record("ProductListState", {
  products: value<PagedList<ProductModel, FeedRequest>>(noList),
});
export type ProductListState = RecordOf<typeof ProductListState>;

const group = "products";

/** A list of products that a page of its own shows, such as those of a category. The buyer may narrow and sort it. */
export abstract class ProductListBloc extends Bloc<EventOf<typeof ProductListEvent>, ProductListState> {
  static override readonly lifetime = "sign-in";

  readonly #products = pagedList(this, "products", (page, request: FeedRequest, signal) =>
    this.ask(page, request, signal),
  );
  protected readonly handlers = this.define({
    choose: latest(({ choice }, work) => this.#products.load({ ...this.whole, ...choice }, work), { group }),
    refresh: latest((_, work) => this.#products.refresh(work), { group }),
    loadMore: droppable((_, work) => this.#products.loadMore(work), { group }),
  });

  /** `whole` holds whatever the buyer chooses; `first` is in force until he does. */
  constructor(
    private readonly ask: (page: number, request: FeedRequest, signal: AbortSignal) => Promise<ListPage<ProductModel>>,
    private readonly whole: FeedRequest,
    first: FeedRequest = {},
  ) {
    super(ProductListState());
    this.add(ProductListEvent.choose({ choice: first }));
  }
}
