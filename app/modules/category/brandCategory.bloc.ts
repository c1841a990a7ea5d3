import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { FilterChoice } from "../filter/openFilterSheet";
import type { ProductModel } from "../product/product.model";
import { type BrandRequest, brandRequestOf, getBrandCategoryProducts } from "./brandCategory.service";

export const BrandCategoryEvent = events<{
  setPath: { path: string; title: string };
  setFilter: { choice: FilterChoice };
  resetFilter: void;
  refresh: void;
  loadMore: void;
}>("BrandCategoryEvent");

export const BrandCategoryState = record("BrandCategoryState", {
  appBarTitle: value(""),
  products: value<PagedList<ProductModel, BrandRequest>>(noList),
});
export type BrandCategoryState = RecordOf<typeof BrandCategoryState>;

const group = "products";

/** The products of the brand that was opened last. */
export class BrandCategoryBloc extends Bloc<EventOf<typeof BrandCategoryEvent>, BrandCategoryState> {
  static override readonly lifetime = "app";

  readonly #products = pagedList(this, "products", getBrandCategoryProducts);

  protected readonly handlers = this.define({
    setPath: latest(
      ({ path, title }, work) => {
        work.emit(BrandCategoryState({ appBarTitle: title }));
        return this.#products.load(brandRequestOf(path), work);
      },
      { group },
    ),
    setFilter: latest(({ choice }, work) => this.#narrow(choice, work), { group }),
    resetFilter: latest((_, work) => this.#narrow({}, work), { group }),
    refresh: latest((_, work) => this.#products.refresh(work), { group }),
    loadMore: droppable((_, work) => this.#products.loadMore(work), { group }),
  });

  /** The brand's own words and category hold; all else is for the buyer to choose. */
  async #narrow(choice: Partial<FilterChoice>, work: Work<BrandCategoryState>) {
    const { query } = this.state.products;
    if (!query) return;
    const { path, words, categoryId } = query;
    await this.#products.load({ path, words, categoryId, sort: "newest", ...choice }, work);
  }

  constructor() {
    super(BrandCategoryState());
  }
}
