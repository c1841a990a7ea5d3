/*
 * Keeps one paged list of the seller's products for a status. The constructor asks for the first
 * page, and the later events reload or extend the same list without naming the status again.
 * Separately, the bloc reports to the server that a decision on a product was seen, which leaves
 * the list in the state as it is.
 */
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { isDownprice, type ProductStatus } from "@/modules/consign/productStatus";
import { getProductByStatus, readNotify } from "@/modules/consign/sellerProduct.service";
import type { ProductModel } from "@/modules/product/product.model";

export const ProductConsignEvent = events<{
  getProducts: { status: ProductStatus };
  refresh: void;
  /** Reloads the list. The scroll position stays. */
  renew: void;
  loadMore: void;
  /** Tells the server that the seller has seen the staff's latest decision on the product. */
  readNotify: { product: ProductModel };
}>("ProductConsignEvent");

interface ProductQuery {
  readonly status: ProductStatus;
}

export const ProductConsignState = record("ProductConsignState", {
  products: value<PagedList<ProductModel, ProductQuery>>(noList),
});
export type ProductConsignState = RecordOf<typeof ProductConsignState>;

/** The seller's products that match a filter. Each open list has its own bloc. */
export class ProductConsignBloc extends Bloc<EventOf<typeof ProductConsignEvent>, ProductConsignState> {
  /**
   * The status is the list's query. Only "getProducts" supplies it, so it has to come before
   * "refresh", "renew" and "loadMore".
   */
  readonly #products = pagedList(this, "products", (page, { status }: ProductQuery, signal) =>
    getProductByStatus(status, page, signal),
  );
  /**
   * The four list events share a group because they all write to "products". A newer load replaces
   * an older one, whereas a repeated "loadMore" is dropped, so that scrolling doesn't request a
   * page twice.
   */
  protected readonly handlers = this.define({
    getProducts: latest(({ status }, work) => this.#products.load({ status }, work), { group: "products" }),
    refresh: latest((_, work) => this.#products.refresh(work), { group: "products" }),
    renew: latest((_, work) => this.#products.renew(work), { group: "products" }),
    loadMore: droppable((_, work) => this.#products.loadMore(work), { group: "products" }),
    readNotify: async ({ product }) => {
      // Sends nothing if there is no unseen decision or no status to name in the request.
      if (product.isNotify !== 1 || !product.stReview) return;
      await readNotify(isDownprice(product) ? "downprice" : product.stReview, product.id);
    },
  });

  constructor(status: ProductStatus) {
    super(ProductConsignState());
    // Has to follow super(), since the handlers and the list are class fields, which exist only
    // once super() has returned.
    this.add(ProductConsignEvent.getProducts({ status }));
  }
}
