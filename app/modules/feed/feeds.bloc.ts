import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { getSnatchProducts, type SnatchProducts } from "@/modules/bidding/snatch.service";
import type { RecommendedProductCategoryModel } from "@/modules/category/category.model";
import { getRecommendedCategories } from "@/modules/category/category.service";
import type { FilterChoice } from "@/modules/filter/filterChoice";
import { type FeedFilter, type FeedRequest, sortKeyOf } from "@/modules/filter/productQuery";
import type { ProductModel } from "@/modules/product/product.model";
import { getFeedsProducts } from "@/modules/productList/productList.service";

export const FeedsEvent = events<{
  /** Loads or reloads everything on the page, except categories that are already loaded. The filters stay. */
  started: void;
  /** Reloads the products, beginning with the first page of results. */
  refresh: void;
  /** Loads the next page of results. */
  getFeedsProduct: void;
  getCategories: void;
  getSnatchProducts: void;
  /** Shows only the products of this category, or those of all categories if the id is null. */
  setFilterCategoryId: { filterCategoryId: number | null };
  setFilter: { filter: FilterChoice };
  setSorting: { sort: FeedFilter };
  /** Removes all filters, including the category, and shows the newest products first again. */
  reset: void;
}>("FeedsEvent");

const allProducts: FeedRequest = { sort: "newest" };

export const FeedsState = record("FeedsState", {
  products: value<PagedList<ProductModel, FeedRequest>>({ ...noList, query: allProducts }),
  productCategory: value<Loaded<readonly RecommendedProductCategoryModel[]>>(waiting),
  snatchProduct: value<Loaded<SnatchProducts>>(waiting),
});
export type FeedsState = RecordOf<typeof FeedsState>;

/** All products of the marketplace. The newest come first unless the user changes the sort order. */
export class FeedsBloc extends Bloc<EventOf<typeof FeedsEvent>, FeedsState> {
  static override readonly lifetime = "sign-in";

  readonly #products = pagedList(this, "products", getFeedsProducts);

  protected readonly handlers = this.define({
    started: async () => {
      const parts = [FeedsEvent.refresh(), FeedsEvent.getCategories(), FeedsEvent.getSnatchProducts()];
      await Promise.all(parts.map((part) => this.add(part)));
    },
    refresh: latest((_, work) => this.#products.refresh(work), { group: "products" }),
    getFeedsProduct: droppable((_, work) => this.#products.loadMore(work), { group: "products" }),
    // loaded only once, since the categories hardly ever change
    getCategories: droppable(async (_, work) => {
      if (this.state.productCategory.status === "there") return;
      await load(this, "productCategory", getRecommendedCategories(work.signal), work);
    }),
    getSnatchProducts: latest((_, work) => load(this, "snatchProduct", getSnatchProducts(work.signal), work)),

    setFilterCategoryId: latest(({ filterCategoryId }, work) => this.narrow({ categoryId: filterCategoryId }, work), {
      group: "products",
    }),
    setFilter: latest(({ filter }, work) => this.narrow(filter, work), { group: "products" }),
    setSorting: latest(
      ({ sort }, work) => this.narrow({ sort: sortKeyOf(sort), shipping: null, storeType: null, rating: null }, work),
      { group: "products" },
    ),
    reset: latest((_, work) => this.#products.load(allProducts, work), { group: "products" }),
  });

  constructor() {
    super(FeedsState());
    this.add(FeedsEvent.started());
  }

  private narrow(changes: FeedRequest, work: Work<FeedsState>) {
    return this.#products.load({ ...this.state.products.query, ...changes }, work);
  }
}
