import { messageOf } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { delay } from "@/core/clock";
import { logError } from "@/core/log";
import { addPage, noPages, type Pages } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import type { WishlistModel } from "./wishlist.model";
import { getWishlistProducts, toggleWishlist } from "./wishlist.service";

interface Wish {
  readonly productId: number;
  readonly productVariantId: number | null;
}

export const WishlistEvent = events<{
  started: void;
  getWishlists: void;
  /** The server knows one call for both: it takes off what is on the list. */
  addDeleteWishlist: Wish & { onChanged: () => void };
  /** Takes an entry off the list on show. */
  remove: Wish;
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

    addDeleteWishlist: droppable((wish) => this.toggle(wish, wish.onChanged), { by: (wish) => keyOf(wish) }),
    remove: droppable(
      async (wish) => {
        const isSeen = delay(timeToSeeIt);
        await this.toggle(wish, async () => {
          await isSeen;
          this.add(WishlistEvent.started());
        });
      },
      { by: keyOf },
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

  private async toggle({ productId, productVariantId }: Wish, onChanged: () => void | Promise<void>) {
    try {
      await toggleWishlist(productId, productVariantId);
      await onChanged();
    } catch (error) {
      logError("toggleWishlist", error);
      showFailure(error);
    }
  }
}

/** So few are all that there are. */
const shortList = 5;

const keyOf = ({ productId, productVariantId }: Wish) => `${productId}/${productVariantId}`;

/** The sheet goes before the list changes. */
const timeToSeeIt = 400;
