import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { delay } from "@/core/clock";
import { type Loaded, load, waiting } from "@/core/loaded";
import { logError } from "@/core/log";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { RecommendedProductCategoryModel } from "@/modules/category/category.model";
import { getRecommendedCategories } from "@/modules/category/category.service";
import type { FilterChoice } from "@/modules/filter/filterChoice";
import { type FeedFilter, type FeedRequest, sortKeyOf } from "@/modules/filter/productQuery";
import { getStoredLastSeen, type LastSeenProductModel } from "@/modules/product/lastSeenProducts";
import type { ProductModel } from "@/modules/product/product.model";
import { getFeedCertifiedStore, getFeedsProducts } from "@/modules/productList/productList.service";
import { matchesSearch } from "@/ui/format/texts";
import { addRecentSearchKeyword, deleteRecentSearchKeyword, readRecentSearchKeywords } from "./recentKeywords";
import type { LastSearchModel, ProductSearchModel } from "./search.model";
import { fetchPopularSearch } from "./search.service";

export const SearchEvent = events<{
  getSearchItem: { words: string; isCertified: boolean };
  refresh: void;
  getNextPage: void;
  /** Replaces all filters and the sort order. An empty object removes them. */
  setFilter: { filter: Partial<FilterChoice> };
  setSorting: { sort: FeedFilter };
  getLastSeenProduct: void;
  getLastSearchKeyword: void;
  deleteSelectedKeyword: { keyword: string };
  getPopularSearchProduct: void;
  /**
   * Suggests categories for the typed text once the typing pauses. A text that is blank, or shorter than three
   * characters, removes the suggestions.
   */
  setSearchCategories: { query: string };
}>("SearchEvent");

export const SearchState = record("SearchState", {
  /** The products found, with the words and filters of the search in `query`. */
  products: value<PagedList<ProductModel, FeedRequest>>(noList),
  lastSeenProduct: value<readonly LastSeenProductModel[]>([]),
  lastSearchKeywords: value<readonly LastSearchModel[]>([]),
  popularSearch: value<Loaded<readonly ProductSearchModel[]>>(waiting),
  searchCategories: value<readonly RecommendedProductCategoryModel[]>([]),
});
export type SearchState = RecordOf<typeof SearchState>;

/** A search by words: its results, and the suggestions before and during typing. Each page has a bloc of its own. */
export class SearchBloc extends Bloc<EventOf<typeof SearchEvent>, SearchState> {
  /** Keeps the results when the session expires, since the page would not repeat the search after a new sign-in. */
  static override readonly lifetime = "member";

  readonly #products = pagedList(this, "products", (page, query: FeedRequest, signal) =>
    (query.isCertified ? getFeedCertifiedStore : getFeedsProducts)(page, query, signal),
  );
  #categories: readonly RecommendedProductCategoryModel[] = [];

  protected readonly handlers = this.define({
    // a search with other words keeps the filters
    getSearchItem: latest(
      ({ words: typed, isCertified }, work) => {
        const words = typed.trim();
        addRecentSearchKeyword(words).catch((error) => logError("addRecentSearchKeyword", error));
        const { query } = this.state.products;
        return this.#products.load({ minPrice: 0, ...query, words, isCertified, storeId: this.storeId }, work);
      },
      { group: "products" },
    ),
    setFilter: latest(
      ({ filter }, work) => {
        const { words, isCertified } = this.state.products.query ?? {};
        return this.#products.load({ ...filter, words, isCertified, storeId: this.storeId }, work);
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
    getPopularSearchProduct: latest((_, work) => load(this, "popularSearch", fetchPopularSearch(work.signal), work)),

    setSearchCategories: latest(async ({ query }, { emit, signal }) => {
      const isTooShort = !query.trim() || query.length < 3;
      if (isTooShort) return emit(this.state.copyWith({ searchCategories: [] }));
      await delay(300, signal);
      if (signal.aborted) return;
      if (!this.#categories.length) this.#categories = await getRecommendedCategories(signal);
      const isMeant = ({ name }: RecommendedProductCategoryModel) => matchesSearch(name ?? "", query);
      emit(this.state.copyWith({ searchCategories: this.#categories.filter(isMeant).slice(0, 5) }));
    }),
  });

  /** With a `storeId`, the search covers only this store. */
  constructor(private readonly storeId: number | null = null) {
    super(SearchState());
  }
}
