import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { RecommendedProductCategoryModel } from "../category/category.model";
import { getRecommendedCategories } from "../category/category.service";
import { getFeedCertifiedStore, getFeedsProducts } from "../feed/feed.service";
import { type FeedFilter, type FeedRequest, sortKeyOf } from "../feed/feedQuery";
import type { FilterChoice } from "../filter/openFilterSheet";
import { getStoredLastSeen, type LastSeenProductModel } from "../product/lastSeenProducts";
import type { ProductModel } from "../product/product.model";
import { addRecentSearchKeyword, deleteRecentSearchKeyword, readRecentSearchKeywords } from "./recentKeywords";
import type { LastSearchModel, ProductSearchModel } from "./search.model";
import { fetchPopularSearch } from "./search.service";

export const SearchEvent = events<{
  /** Limits later searches to one store; without a store they go through the whole marketplace. */
  setStoreId: { storeId?: number | null; storeName?: string | null };
  getSearchItem: { words: string; isCertified: boolean };
  refresh: void;
  getNextPage: void;
  /** Replaces all filters; an empty one lifts them. */
  setFilter: { filter: Partial<FilterChoice> };
  setSorting: { sort: FeedFilter };
  getLastSeenProduct: void;
  getLastSearchKeyword: void;
  deleteSelectedKeyword: { keyword: string };
  getPopularSearchProduct: void;
  /** Looks for categories once the typing rests. An empty text takes them away. */
  setSearchCategories: { query: string };
}>("SearchEvent");

export const SearchState = record("SearchState", {
  /** What was found, with the words and filters that it was found by. */
  products: value<PagedList<ProductModel, FeedRequest>>(noList),
  storeId: value<number | null>(null),
  storeName: value<string | null>(null),
  lastSeenProduct: value<readonly LastSeenProductModel[]>([]),
  lastSearchKeywords: value<readonly LastSearchModel[]>([]),
  popularSearch: value<readonly ProductSearchModel[]>([]),
  searchCategories: value<readonly RecommendedProductCategoryModel[]>([]),
});
export type SearchState = RecordOf<typeof SearchState>;

/** The search by words: what it finds, and what helps to find the words. */
export class SearchBloc extends Bloc<EventOf<typeof SearchEvent>, SearchState> {
  readonly #products = pagedList(this, "products", (page, query: FeedRequest, signal) =>
    (query.isCertified ? getFeedCertifiedStore : getFeedsProducts)(page, query, signal),
  );
  #categories: readonly RecommendedProductCategoryModel[] = [];

  protected readonly handlers = this.define({
    setStoreId: ({ storeId = null, storeName = null }, { emit }) => emit(this.state.copyWith({ storeId, storeName })),

    // The filters outlive the words.
    getSearchItem: latest(
      ({ words, isCertified }, work) => {
        addRecentSearchKeyword(words).catch((error) => logError("addRecentSearchKeyword", error));
        const { products, storeId } = this.state;
        return this.#products.load({ minPrice: 0, ...products.query, words, isCertified, storeId }, work);
      },
      { group: "products" },
    ),
    setFilter: latest(
      ({ filter }, work) => {
        const { words, isCertified, storeId } = this.state.products.query ?? {};
        return this.#products.load({ ...filter, words, isCertified, storeId }, work);
      },
      { group: "products" },
    ),
    setSorting: latest(
      ({ sort }, work) => this.#products.load({ ...this.state.products.query, sort: sortKeyOf(sort) }, work),
      { group: "products" },
    ),
    refresh: latest((_, work) => this.#products.refresh(work), { group: "products" }),
    getNextPage: droppable((_, work) => this.#products.loadMore(work), { group: "products" }),

    getLastSeenProduct: latest(async (_, { emit }) => {
      const lastSeenProduct = await getStoredLastSeen();
      emit(this.state.copyWith({ lastSeenProduct }));
    }),
    getLastSearchKeyword: latest(async (_, { emit }) => {
      const lastSearchKeywords = await readRecentSearchKeywords();
      emit(this.state.copyWith({ lastSearchKeywords }));
    }),
    deleteSelectedKeyword: async ({ keyword }) => {
      await deleteRecentSearchKeyword(keyword);
      await this.add(SearchEvent.getLastSearchKeyword());
    },
    getPopularSearchProduct: latest(async (_, { emit, signal }) => {
      const popularSearch = await fetchPopularSearch(signal);
      if (popularSearch.length) emit(this.state.copyWith({ popularSearch }));
    }),

    setSearchCategories: latest(async ({ query }, { emit, signal }) => {
      const isTooShort = !query.trim() || query.length < 3;
      if (isTooShort) return emit(this.state.copyWith({ searchCategories: [] }));
      await delay(300, signal);
      if (signal.aborted) return;
      if (!this.#categories.length) this.#categories = await getRecommendedCategories(signal);
      const isMeant = ({ name }: RecommendedProductCategoryModel) => name?.toLowerCase().includes(query.toLowerCase());
      emit(this.state.copyWith({ searchCategories: this.#categories.filter(isMeant).slice(0, 5) }));
    }),
  });

  constructor() {
    super(SearchState());
  }
}
