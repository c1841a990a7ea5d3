import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, valueIn, waiting } from "@/core/loaded";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { getFeedCertifiedStore, getFeedsProducts } from "../feed/feed.service";
import type { FeedRequest } from "../feed/feedQuery";
import type { FilterChoice } from "../filter/filterChoice";
import type { ProductModel } from "../product/product.model";
import type { StoreShowcaseModel } from "./showcase.model";
import { getCertifiedStoreDetail, getStoreShowcaseList, type PublicStore } from "./store.service";

export const StoreFrontEvent = events<{
  getCertifiedStore: void;
  /** What a pull and "Coba Lagi" mean on a list of the store's page: the store comes anew, too. */
  refresh: { list: "products" | "showcases" };

  /** Prices and order. The chosen showcase stays. */
  setFilter: { filter: Partial<FilterChoice> };
  /** Null stands for everything that the store sells. */
  setSelectedStoreFront: { storefrontId: number | null };
  /** Lifts prices and order; the showcase, too, unless the page is one of a showcase. */
  reset: void;
  getListProductStore: void;
  getNextProducts: void;

  getShowcaseSeller: void;
  getNextShowcases: void;
}>("StoreFrontEvent");

export const StoreFrontState = record("StoreFrontState", {
  storeDetail: value<Loaded<PublicStore>>(waiting),
  /** Certified stores have products in a feed of their own, and another page. */
  isCertified: value(false),
  /** The way here said that the store is certified, and it no longer is. */
  hasLostCertificate: value(false),
  listProductStore: value<PagedList<ProductModel, FeedRequest>>(noList),
  listShowcase: value<PagedList<StoreShowcaseModel>>(noList),
});
export type StoreFrontState = RecordOf<typeof StoreFrontState>;

interface Opening {
  readonly storeId: number;
  readonly isCertified?: boolean;
  /** The showcase that the page opens with. */
  readonly storefrontId?: number;
  /** For pages that tell about the store alone. */
  readonly isInfoOnly?: boolean;
}

/** One store as buyers see it. Every open page has a bloc of its own, so it shows its own store and products. */
export class StoreFrontBloc extends Bloc<EventOf<typeof StoreFrontEvent>, StoreFrontState> {
  static override readonly lifetime = "sign-in";

  readonly #products = pagedList(this, "listProductStore", async (page, request: FeedRequest, signal) => {
    const getProducts = this.state.isCertified ? getFeedCertifiedStore : getFeedsProducts;
    // only a certified store's showcases and an ordinary store's whole stock come in an order of the server's own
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

    // as far as it has grown: the name of the chosen one comes from it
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
