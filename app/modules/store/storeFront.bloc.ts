import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, valueIn, waiting } from "@/core/loaded";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import type { FilterChoice } from "@/modules/filter/filterChoice";
import type { FeedRequest } from "@/modules/filter/productQuery";
import type { ProductModel } from "@/modules/product/product.model";
import { getFeedCertifiedStore, getFeedsProducts } from "@/modules/productList/productList.service";
import type { StoreShowcaseModel } from "./showcase.model";
import { getCertifiedStoreDetail, getStoreShowcaseList, type PublicStore } from "./store.service";

export const StoreFrontEvent = events<{
  getCertifiedStore: void;
  /** Reloads the list together with the store. */
  refresh: { list: "products" | "showcases" };

  /** Changes the price range and the order. The chosen showcase stays. */
  setFilter: { filter: Partial<FilterChoice> };
  /** Shows the products of one showcase, or of the whole store if `storefrontId` is null. The other filters stay. */
  setSelectedStoreFront: { storefrontId: number | null };
  /** Resets the price range and the order. Also resets the showcase, unless the page was opened for a showcase. */
  reset: void;
  getListProductStore: void;
  getNextProducts: void;

  getShowcaseSeller: void;
  getNextShowcases: void;
}>("StoreFrontEvent");

export const StoreFrontState = record("StoreFrontState", {
  storeDetail: value<Loaded<PublicStore>>(waiting),
  /** Certified stores have their own product feed, and other tabs on their page. */
  isCertified: value(false),
  /** True if the page was opened for a certified store that is no longer certified. */
  hasLostCertificate: value(false),
  listProductStore: value<PagedList<ProductModel, FeedRequest>>(noList),
  listShowcase: value<PagedList<StoreShowcaseModel>>(noList),
});
export type StoreFrontState = RecordOf<typeof StoreFrontState>;

interface Opening {
  readonly storeId: number;
  readonly isCertified?: boolean;
  /** The showcase that is selected at first. */
  readonly storefrontId?: number;
  /** True for pages that show neither products nor showcases. */
  readonly isInfoOnly?: boolean;
}

/**
 * A store as buyers see it. Each open page has its own bloc, with its own store and products. The name of this bloc
 * means the store, but `storefrontId` is the id of a showcase, as in the API.
 */
export class StoreFrontBloc extends Bloc<EventOf<typeof StoreFrontEvent>, StoreFrontState> {
  static override readonly lifetime = "sign-in";

  readonly #products = pagedList(this, "listProductStore", async (page, request: FeedRequest, signal) => {
    const getProducts = this.state.isCertified ? getFeedCertifiedStore : getFeedsProducts;
    // Unless the buyer has chosen an order, the newest product comes first. There are two exceptions, where the server
    // has its own order: the page of a certified store's showcase, and the whole list of an ordinary store.
    const isNewestFirst = this.state.isCertified ? !this.isOfShowcase : !!request.storefrontId;
    const { items } = await getProducts(page, { ...(isNewestFirst && { sort: "newest" }), ...request }, signal);
    return { items, isLast: false };
  });
  readonly #showcases = pagedList(this, "listShowcase", (page, _: true, signal) =>
    getStoreShowcaseList(this.storeId, page, signal),
  );

  protected readonly handlers = this.define({
    getCertifiedStore: latest(async (_, work) => {
      await load(this, "storeDetail", getCertifiedStoreDetail(this.storeId, work.signal), work);
      const isCertified = valueIn(this.state.storeDetail)?.store.isCertified === 1;
      if (!this.state.isCertified || isCertified) return;
      const storefrontId = this.#chosen.storefrontId ?? null;
      work.emit(this.state.copyWith({ isCertified, hasLostCertificate: true, listProductStore: noList }));
      this.add(StoreFrontEvent.setSelectedStoreFront({ storefrontId }));
    }),

    refresh: async ({ list }) => {
      await Promise.all([
        this.add(StoreFrontEvent.getCertifiedStore()),
        this.add(list === "products" ? StoreFrontEvent.getListProductStore() : StoreFrontEvent.getShowcaseSeller()),
      ]);
    },

    setFilter: latest(({ filter }, work) => this.#products.load({ ...this.#all, ...this.#chosen, ...filter }, work), {
      group: "products",
    }),
    setSelectedStoreFront: latest(
      ({ storefrontId }, work) =>
        this.#products.load({ ...this.state.listProductStore.query, ...this.#all, storefrontId }, work),
      { group: "products" },
    ),
    reset: latest((_, work) => this.#products.load({ ...this.#all, ...(this.isOfShowcase && this.#chosen) }, work), {
      group: "products",
    }),
    getListProductStore: latest((_, work) => this.#products.refresh(work), { group: "products" }),
    getNextProducts: droppable((_, work) => this.#products.loadMore(work), { group: "products" }),

    // reloads as many pages as were loaded, because the name of the chosen showcase comes from this list
    getShowcaseSeller: latest((_, work) => this.#showcases.load(true, work, this.state.listShowcase.page || 1), {
      group: "showcases",
    }),
    getNextShowcases: droppable((_, work) => this.#showcases.loadMore(work), { group: "showcases" }),
  });

  readonly storeId: number;
  private readonly isOfShowcase: boolean;

  constructor({ storeId, isCertified = false, storefrontId, isInfoOnly = false }: Opening) {
    super(StoreFrontState({ isCertified }));
    this.storeId = storeId;
    this.isOfShowcase = storefrontId !== undefined;
    this.add(StoreFrontEvent.getCertifiedStore());
    if (isInfoOnly) return;
    this.add(StoreFrontEvent.getShowcaseSeller());
    this.add(storefrontId ? StoreFrontEvent.setSelectedStoreFront({ storefrontId }) : StoreFrontEvent.reset());
  }

  get #all(): FeedRequest {
    return { storeId: this.storeId };
  }
  get #chosen(): FeedRequest {
    return { storefrontId: this.state.listProductStore.query?.storefrontId };
  }
}
