import { Bloc, droppable, type EventOf, events, latest, queued } from "@/core/bloc";
import { delay } from "@/core/clock";
import { noList, type PagedList, pagedList } from "@/core/paging";
import { type RecordOf, record, value } from "@/core/record";
import { changeInList } from "@/ui/lists/changeInList";
import type { WishlistModel } from "./wishlist.model";
import { getWishlistProducts, setWishlisted, type Wish } from "./wishlist.service";

export const WishlistEvent = events<{
  started: void;
  /** The server has added or removed a product. `since` is the last page of results loaded before that request. */
  changed: { wish: Wish; since: number };
  /** Reloads the wishlist, unless it is long. Another phone, or a request without a response, may have changed it. */
  catchUp: void;
  getWishlists: void;
  addDeleteWishlist: Wish & { onChanged?: () => void };
}>("WishlistEvent");

export const WishlistState = record("WishlistState", {
  wishlists: value<PagedList<WishlistModel>>(noList),
});
export type WishlistState = RecordOf<typeof WishlistState>;

export class WishlistBloc extends Bloc<EventOf<typeof WishlistEvent>, WishlistState> {
  readonly #wishlists = pagedList(this, "wishlists", getWishlistProducts, idOf);

  protected readonly handlers = this.define({
    started: latest((_, work) => this.#wishlists.load(true, work), { group: "list" }),
    changed: queued(
      ({ wish, since }, work) =>
        this.#wishlists.renewForOne(work, { gone: wish.isWishlisted ? null : nameOf(wish), since }),
      { group: "list" },
    ),
    catchUp: queued((_, work) => this.#wishlists.catchUp(work), { group: "list" }),
    getWishlists: droppable((_, work) => this.#wishlists.loadMore(work), { group: "list" }),

    addDeleteWishlist: droppable(
      ({ onChanged, ...wish }, { signal }) => {
        const isSeen = delay(timeToSeeIt);
        const since = this.state.wishlists.page;
        let next: EventOf<typeof WishlistEvent> = WishlistEvent.catchUp();
        const request = setWishlisted(wish, signal).then(() => {
          next = WishlistEvent.changed({ wish, since });
          onChanged?.();
        });
        return changeInList(request, () => void isSeen.then(() => this.add(next)));
      },
      { by: (wish) => nameOf(wish) },
    ),
  });

  constructor() {
    super(WishlistState());
  }
}

/** Identifies an entry of the wishlist. A product and each of its variants can have entries of their own. */
const nameOf = ({ productId, productVariantId }: Pick<Wish, "productId" | "productVariantId">) =>
  `${productId}/${productVariantId}`;
export const idOf = ({ id, productVariantId }: WishlistModel) => nameOf({ productId: id, productVariantId });

/** In milliseconds. Lets the bottom sheet close before the list changes, so that the member sees the change. */
const timeToSeeIt = 400;
