import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { noProducts, type ProductList, productList } from "../feed/productList";
import type { CollectionSectionEnum } from "./explore.model";
import { getHomeProductPage } from "./explore.service";

export const CollectionEvent = events<{
  getCollectionSection: { collection: CollectionSectionEnum };
  refresh: void;
  loadMore: void;
}>("CollectionEvent");

export const CollectionState = record("CollectionState", {
  products: value<ProductList<CollectionSectionEnum>>(noProducts),
});
export type CollectionState = RecordOf<typeof CollectionState>;

/** The collection that is shown as a whole. */
export class CollectionBloc extends Bloc<EventOf<typeof CollectionEvent>, CollectionState> {
  readonly #products = productList(this, getHomeProductPage);

  protected readonly handlers = this.define({
    getCollectionSection: latest(({ collection }, work) => this.#load(this.#products.load(collection, work), work), {
      group: "products",
    }),
    refresh: latest((_, work) => this.#load(this.#products.refresh(work), work), { group: "products" }),
    loadMore: droppable((_, work) => this.#load(this.#products.loadMore(work), work), { group: "products" }),
  });

  constructor() {
    super(CollectionState());
  }

  /** After a failure a scroll asks for nothing: the list waits for a refresh. */
  async #load(loading: Promise<void>, { emit }: Work<CollectionState>) {
    try {
      await loading;
    } catch (error) {
      emit(this.state.copyWith({ products: { ...this.state.products, loading: "more" } }));
      throw error;
    }
  }
}

export function openCollection(collection: CollectionSectionEnum) {
  read(CollectionBloc).add(CollectionEvent.getCollectionSection({ collection }));
  pushNamedRoute("see-all-collection");
}
