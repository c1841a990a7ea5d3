import { messageOf } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { addPage, noPages, type Pages } from "@/core/paging";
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
  /** The list begins anew. */
  isLoading: value(false),
  isFetching: value(false),
  wishlists: value<Pages<WishlistModel>>(noPages),
  /** Why there is no list. */
  failure: value<string | null>(null),
});
export type WishlistState = RecordOf<typeof WishlistState>;

export class WishlistBloc extends Bloc<EventOf<typeof WishlistEvent>, WishlistState> {
  protected readonly handlers = this.define({
    started: latest(
      async (_, work) => {
        work.emit(WishlistState({ isLoading: true }));
        await this.load(1, work);
      },
      { group: "list" },
    ),
    getWishlists: droppable(
      async (_, work) => {
        const { items, page, hasReachedMax } = this.state.wishlists;
        if (items.length > shortList && !hasReachedMax) await this.load(page + 1, work);
      },
      { group: "list" },
    ),

    addDeleteWishlist: droppable(
      async ({ productId, productVariantId, onChanged }) => {
        const isSeen = delay(timeToSeeIt);
        try {
          await toggleWishlist(productId, productVariantId);
          onChanged?.();
          // The list may be on show, if only below the product's page.
          if (this.state.wishlists.items.length) isSeen.then(() => this.add(WishlistEvent.started()));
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

  private async load(page: number, { emit, signal }: Work<WishlistState>) {
    emit(this.state.copyWith({ isFetching: true }));
    try {
      const wishes = await getWishlistProducts(page, signal);
      emit(this.state.copyWith({ wishlists: addPage(this.state.wishlists, page, wishes) }));
    } catch (error) {
      if (page === 1) emit(this.state.copyWith({ failure: messageOf(error) }));
      throw error;
    } finally {
      emit(this.state.copyWith({ isLoading: false, isFetching: false }));
    }
  }
}

/** So few are all that there are. */
const shortList = 5;

/** The sheet goes before the list changes. */
const timeToSeeIt = 400;
