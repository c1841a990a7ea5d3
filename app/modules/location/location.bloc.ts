import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { getFeedsProducts } from "../feed/feed.service";
import type { FeedFilter, FeedRequest } from "../feed/feedQuery";
import type { ProductModel } from "../product/product.model";
import type { LocationCategoryModel } from "./location.model";
import { getOtherCategory, getTopLocationCategory } from "./location.service";

export const LocationEvent = events<{
  started: void;
  getTopLocation: void;
  getOtherLocation: void;
  getLocationProduct: { location: LocationCategoryModel };
  setTypeSort: { sort: FeedFilter };
  refresh: void;
  loadMore: void;
}>("LocationEvent");

export const LocationState = record("LocationState", {
  isLoadingTopLocation: value(false),
  isLoadingOtherLocation: value(false),
  topLocationCategory: value<readonly LocationCategoryModel[]>([]),
  otherLocationCategory: value<readonly LocationCategoryModel[]>([]),
  /** Whose products are shown. */
  location: value<LocationCategoryModel | null>(null),
  /** Holds from one location to the next. */
  sort: value<FeedFilter>("newest"),
  products: value<PagedList<ProductModel, FeedRequest>>(noList),
});
export type LocationState = RecordOf<typeof LocationState>;

const group = "products";

/** The parts of the country where things are on sale, and the products of the one that was opened last. */
export class LocationBloc extends Bloc<EventOf<typeof LocationEvent>, LocationState> {
  static override readonly lifetime = "app";

  readonly #products = pagedList(this, "products", getFeedsProducts);

  protected readonly handlers = this.define({
    started: () => {
      this.add(LocationEvent.getTopLocation());
      this.add(LocationEvent.getOtherLocation());
    },
    getTopLocation: latest(async (_, { emit, signal }) => {
      emit(this.state.copyWith({ isLoadingTopLocation: true }));
      try {
        const topLocationCategory = await getTopLocationCategory(signal);
        emit(this.state.copyWith({ topLocationCategory }));
      } finally {
        emit(this.state.copyWith({ isLoadingTopLocation: false }));
      }
    }),
    getOtherLocation: latest(async (_, { emit, signal }) => {
      emit(this.state.copyWith({ isLoadingOtherLocation: true }));
      try {
        const otherLocationCategory = await getOtherCategory(signal);
        emit(this.state.copyWith({ otherLocationCategory }));
      } finally {
        emit(this.state.copyWith({ isLoadingOtherLocation: false }));
      }
    }),

    getLocationProduct: latest(
      ({ location }, work) => {
        work.emit(this.state.copyWith({ location }));
        return this.#products.load({ cityIds: location.cityId, filter: this.state.sort }, work);
      },
      { group },
    ),
    setTypeSort: ({ sort }, { emit }) => {
      if (sort === this.state.sort) return;
      emit(this.state.copyWith({ sort }));
      const { location } = this.state;
      if (location) this.add(LocationEvent.getLocationProduct({ location }));
    },
    refresh: latest((_, work) => this.#products.refresh(work), { group }),
    loadMore: droppable((_, work) => this.#products.loadMore(work), { group }),
  });

  constructor() {
    super(LocationState());
    this.add(LocationEvent.started());
  }
}
