import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { FeedFilter, FeedRequest } from "@/modules/filter/productQuery";
import type { ProductModel } from "@/modules/product/product.model";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { getCertifiedStoreList, getFeedCertifiedStore } from "@/modules/productList/productList.service";

export const CertifiedStoreEvent = events<{
  getCertifiedStore: { filter: FeedFilter | null };
  getFeedCertified: { filter: FeedFilter | null };
}>("CertifiedStoreEvent");

export const CertifiedStoreState = record("CertifiedStoreState", {
  storeFilter: value<FeedFilter | null>(null),
  listCertifiedStore: value<Loaded<readonly StoreDetailModel[]>>(waiting),
  /** The products of all certified stores. */
  products: value<PagedList<ProductModel, FeedRequest>>(noList),
});
export type CertifiedStoreState = RecordOf<typeof CertifiedStoreState>;

/**
 * The stores that Velunda has certified, and their products. Each of the two lists has a sort order of its own. No page
 * of the app shows these lists yet, only the page `/kit`.
 */
export class CertifiedStoreBloc extends Bloc<EventOf<typeof CertifiedStoreEvent>, CertifiedStoreState> {
  readonly #products = pagedList(this, "products", getFeedCertifiedStore);

  protected readonly handlers = this.define({
    getCertifiedStore: latest(({ filter }, work) => {
      work.emit(this.state.copyWith({ storeFilter: filter }));
      return load(this, "listCertifiedStore", getCertifiedStoreList(filter, work.signal), work);
    }),
    getFeedCertified: latest(({ filter }, work) => this.#products.load({ filter }, work)),
  });

  constructor() {
    super(CertifiedStoreState());
  }
}
