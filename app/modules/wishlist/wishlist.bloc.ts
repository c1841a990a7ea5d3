import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { delay } from "@/core/clock";
import { valueIn } from "@/core/loaded";
import { logError } from "@/core/log";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import type { WishlistModel } from "./wishlist.model";
import { getWishlistProducts, toggleWishlist } from "./wishlist.service";

export const WishlistEvent = events<{
  started: void;
  getWishlists: void;
  /** Puts a product or variant on the list, or takes it off: the server knows one call for both. */
  addDeleteWishlist: { productId: number; productVariantId: number | null; onChanged?: () => void };
}>("WishlistEvent");

export const WishlistState = record("WishlistState", {
  wishlists: value<PagedList<WishlistModel>>(noList),
});
export type WishlistState = RecordOf<typeof WishlistState>;

export class WishlistBloc extends Bloc<EventOf<typeof WishlistEvent>, WishlistState> {
  readonly #wishlists = pagedList(this, "wishlists", getWishlistProducts);

  protected readonly handlers = this.define({
    started: latest((_, work) => this.#wishlists.load(true, work), { group: "list" }),
    getWishlists: droppable((_, work) => this.#wishlists.loadMore(work), { group: "list" }),

    addDeleteWishlist: droppable(
      async ({ productId, productVariantId, onChanged }) => {
        const isSeen = delay(timeToSeeIt);
        try {
          await toggleWishlist(productId, productVariantId);
          onChanged?.();
          // The list may be on show, if only below the product's page.
          if (valueIn(this.state.wishlists)?.length) isSeen.then(() => this.add(WishlistEvent.started()));
        } catch (error) {
          logError("toggleWishlist", error);
          showFailure(error);
        }
      },
      { by: ({ productId, productVariantId }) => `${productId}/${productVariantId}` },
    ),
  });

  constructor() {
    super(WishlistState());
  }
}

/** The sheet goes before the list changes. */
const timeToSeeIt = 400;
