import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { RecommendedProductCategoryModel } from "../category/category.model";
import { getRecommendedCategories } from "../category/category.service";
import type { FilterChoice } from "../filter/openFilterSheet";
import type { ProductModel } from "../product/product.model";
import { getFeedsProducts, getHomeSnatch, getSnatchEnded } from "./feed.service";
import { type FeedFilter, type FeedRequest, sortKeyOf } from "./feedQuery";

export const FeedsEvent = events<{
  /** Loads everything on the page; the filters stay. */
  started: void;
  /** The first page of the products. */
  refresh: void;
  /** The next one. */
  getFeedsProduct: void;
  getCategories: void;
  getSnatchProducts: void;
  /** Without an id the products of all categories. */
  setFilterCategoryId: { filterCategoryId: number | null };
  setFilter: { filter: FilterChoice };
  setSorting: { sort: FeedFilter };
  /** Lifts every filter, the category too. */
  reset: void;
}>("FeedsEvent");

const allProducts: FeedRequest = { sort: "newest" };

export const FeedsState = record("FeedsState", {
  products: value<PagedList<ProductModel, FeedRequest>>({ ...noList, query: allProducts }),
  productCategory: value<readonly RecommendedProductCategoryModel[]>([]),
  /** Sold products that others may still bid on, and those on which they may no longer. */
  snatchProduct: value<readonly ProductModel[]>([]),
  snatchEndProduct: value<readonly ProductModel[]>([]),
  snatchIsLoading: value(true),
});
export type FeedsState = RecordOf<typeof FeedsState>;

/** Everything that the marketplace sells, newest first unless the user wants it otherwise. */
export class FeedsBloc extends Bloc<EventOf<typeof FeedsEvent>, FeedsState> {
  readonly #products = pagedList(this, "products", getFeedsProducts);

  protected readonly handlers = this.define({
    started: async () => {
      const parts = [FeedsEvent.refresh(), FeedsEvent.getCategories(), FeedsEvent.getSnatchProducts()];
      await Promise.all(parts.map((part) => this.add(part)));
    },
    refresh: latest((_, work) => this.#products.refresh(work), { group: "products" }),
    getFeedsProduct: droppable((_, work) => this.#products.loadMore(work), { group: "products" }),
    getCategories: latest((_, work) => this.getCategories(work)),
    getSnatchProducts: latest((_, work) => this.getSnatchProducts(work)),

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

  /** They are asked for until they are there. */
  private async getCategories({ emit, signal }: Work<FeedsState>) {
    if (this.state.productCategory.length) return;
    const categories = await getRecommendedCategories(signal);
    emit(this.state.copyWith({ productCategory: [allCategories, ...categories] }));
  }

  private async getSnatchProducts({ emit, signal }: Work<FeedsState>) {
    emit(this.state.copyWith({ snatchIsLoading: true }));
    try {
      const [snatchProduct, snatchEndProduct] = await Promise.all([getHomeSnatch(signal), getSnatchEnded(signal)]);
      emit(this.state.copyWith({ snatchProduct, snatchEndProduct }));
    } finally {
      emit(this.state.copyWith({ snatchIsLoading: false }));
    }
  }
}

const allCategories = RecommendedProductCategoryModel({ name: "Semua Kategori" });
