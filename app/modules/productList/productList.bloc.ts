import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type ListPage, noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { FeedRequest } from "@/modules/filter/productQuery";
import type { ProductModel } from "@/modules/product/product.model";

export const ProductListEvent = events<{
  /** Replaces all filters and the sort order. An empty choice removes them. */
  choose: { choice: FeedRequest };
  refresh: void;
  loadMore: void;
}>("ProductListEvent");

export const ProductListState = record("ProductListState", {
  products: value<PagedList<ProductModel, FeedRequest>>(noList),
});
export type ProductListState = RecordOf<typeof ProductListState>;

const group = "products";

/** The product list on one page, such as a category's page. Some pages let the buyer filter or sort the products. */
export abstract class ProductListBloc extends Bloc<EventOf<typeof ProductListEvent>, ProductListState> {
  static override readonly lifetime = "sign-in";

  readonly #products = pagedList(this, "products", (page, request: FeedRequest, signal) =>
    this.ask(page, request, signal),
  );
  protected readonly handlers = this.define({
    choose: latest(({ choice }, work) => this.#products.load({ ...this.baseRequest, ...choice }, work), { group }),
    refresh: latest((_, work) => this.#products.refresh(work), { group }),
    loadMore: droppable((_, work) => this.#products.loadMore(work), { group }),
  });

  /**
   * `baseRequest` is part of every request. `first` holds the filters and order that apply until the buyer changes
   * them.
   */
  constructor(
    private readonly ask: (page: number, request: FeedRequest, signal: AbortSignal) => Promise<ListPage<ProductModel>>,
    private readonly baseRequest: FeedRequest,
    first: FeedRequest = {},
  ) {
    super(ProductListState());
    this.add(ProductListEvent.choose({ choice: first }));
  }
}
