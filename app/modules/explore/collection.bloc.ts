import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { ProductModel } from "../product/product.model";
import type { CollectionSectionEnum } from "./explore.model";
import { getHomeProductPage } from "./explore.service";

export const CollectionEvent = events<{
  getCollectionSection: { collection: CollectionSectionEnum };
  refresh: void;
  loadMore: void;
}>("CollectionEvent");

export const CollectionState = record("CollectionState", {
  products: value<PagedList<ProductModel, CollectionSectionEnum>>(noList),
});
export type CollectionState = RecordOf<typeof CollectionState>;

/** The collection that is shown as a whole. */
export class CollectionBloc extends Bloc<EventOf<typeof CollectionEvent>, CollectionState> {
  readonly #products = pagedList(this, "products", getHomeProductPage);

  protected readonly handlers = this.define({
    getCollectionSection: latest(({ collection }, work) => this.#products.load(collection, work), {
      group: "products",
    }),
    refresh: latest((_, work) => this.#products.refresh(work), { group: "products" }),
    loadMore: droppable((_, work) => this.#products.loadMore(work), { group: "products" }),
  });

  constructor() {
    super(CollectionState());
  }
}

export function openCollection(collection: CollectionSectionEnum) {
  read(CollectionBloc).add(CollectionEvent.getCollectionSection({ collection }));
  pushNamedRoute("see-all-collection");
}
