/*
 * Loads one product and sends changes of it, such as a new price or its removal from sale. Each
 * change event starts a request whose progress goes into the state's "changing", separately from
 * the loaded product, so that a screen can show both. Handlers read the product given to the
 * constructor when an event arrives, and announce news about it through the shared #change.
 */
import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { announceNews } from "@/core/news";
import { type RecordOf, record, value } from "@/core/record";
import {
  deleteProduct,
  getProductDetail,
  markAsSold,
  type Packaging,
  repost,
  takeOffSale,
  updatePrice,
  updateWeightPackaging,
} from "@/modules/consign/sellerProduct.service";
import type { ProductModel } from "@/modules/product/product.model";
import { submit } from "@/ui/forms/submit";

export const ProductChangeEvent = events<{
  /** Loads the product again: buyers and other phones may have changed it since the list was loaded. */
  started: void;
  onUpdateHarga: { price: number };
  onTakeOffSale: { pieces: number };
  onUpdateWeightPackaging: { changes: Partial<Packaging> };
  onMarkAsSold: void;
  onRepostProduct: void;
  onDeleteProduct: void;
}>("ProductChangeEvent");

/**
 * "product" holds the reloaded product, and "changing" the current change, with a message as its
 * value. It is null as long as no change was sent.
 */
export const ProductChangeState = record("ProductChangeState", {
  product: value<Loaded<ProductModel>>(waiting),
  changing: value<Loaded<string> | null>(null),
});
export type ProductChangeState = RecordOf<typeof ProductChangeState>;

/**
 * Puts all changes into one group, apart from "started", so that a second tap or a different
 * change is dropped while one is running, but a reload doesn't block a change.
 */
const one = { group: "change" };

/** Sends one change of a product. Each open sheet has its own bloc, so that a response closes only that sheet. */
export class ProductChangeBloc extends Bloc<EventOf<typeof ProductChangeEvent>, ProductChangeState> {
  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "product", getProductDetail(this.product.id, work.signal), work)),
    onUpdateHarga: droppable(({ price }, work) => this.#change(updatePrice(this.product, price), work), one),
    onTakeOffSale: droppable(({ pieces }, work) => this.#change(takeOffSale(this.product, pieces), work), one),
    onUpdateWeightPackaging: droppable(
      ({ changes }, work) => this.#change(updateWeightPackaging(this.product, changes), work),
      one,
    ),
    onMarkAsSold: droppable((_, work) => this.#change(markAsSold(this.product), work), one),
    onRepostProduct: droppable((_, work) => this.#change(repost(this.product), work), one),
    onDeleteProduct: droppable((_, work) => this.#change(deleteProduct(this.product), work), one),
  });

  /**
   * Loads nothing by itself: the product stays "waiting" until the owner adds "started".
   */
  constructor(private readonly product: ProductModel) {
    super(ProductChangeState());
  }

  /** The seller's lists reload afterwards. */
  #change(request: Promise<string>, work: Work<ProductChangeState>) {
    // The subject and the id must match those with which a page calls useRenewal, as
    // ResponseConsignPage does with "listing" and its product id.
    return submit(this, "changing", request, work, () => announceNews({ about: "listing", id: this.product.id }));
  }
}
