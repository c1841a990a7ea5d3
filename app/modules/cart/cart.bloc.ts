import { messageOf, UnknownOutcomeError } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest, queued, type Work } from "@/core/bloc";
import { delay } from "@/core/clock";
import { equal } from "@/core/equal";
import { failureOf, isLoading, type Loaded, load, valueIn, waiting, withValue } from "@/core/loaded";
import { logError } from "@/core/log";
import { leaveSignal, pushNamedRoute } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { refreshBadgeCounts } from "@/modules/notification/notification.bloc";
import { showFailure } from "@/ui/popups/showFailure";
import { showSnackBar } from "@/ui/popups/snackBar";
import type { CartModel, Product } from "./cart.model";
import { addToCart, deleteItemCart, deleteMultipleItemCart, getCarts, saveLines } from "./cart.service";
import {
  chosenIn,
  fewerOf,
  goodsIn,
  isStoreSelected,
  type LineChanges,
  linesIn,
  piecesOf,
  processableIn,
  unprocessableIn,
  withChanges,
  withoutLines,
} from "./cartLines";
import { openCartCheckout } from "./openCartCheckout";

export const CartEvent = events<{
  started: void;
  /** Loads the cart again. */
  getCartItems: void;

  /** Selects all lines. If at least one store is fully selected already, deselects all lines instead. */
  setSelectedAll: void;
  setSelectedStore: { id: number };
  setSelectedProduct: { cartId: number };
  addQty: { cartId: number };
  removeQty: { cartId: number };
  /** Sends the changes to the server: `saveSoon` waits for a pause between taps, `save` doesn't. */
  saveSoon: void;
  save: void;

  deleteProduct: { cartId: number };
  deleteAllUnprocessable: void;
  /** The product has been added to the wishlist or removed from it. */
  setWishlisted: { cartId: number; isWishlisted: boolean };

  /** Opens the checkout for the selected lines. */
  getCartCheckout: void;

  addToCart: { productId: number; productVariantId: number | null; onAdded?: () => void };
}>("CartEvent");

export const CartState = record("CartState", {
  /** The cart as the server has it. `cartsIn` returns the cart as the buyer sees it. */
  carts: value<Loaded<readonly CartModel[]>>(waiting),
  /** The changes that the server has not confirmed yet. */
  changes: value<LineChanges>(new Map()),
  /** The `cartId`s of the lines that are being deleted. */
  deleting: value<readonly number[]>([]),
  /** Whether the checkout is being prepared. */
  isLoadingCheckout: value(false),
  /** The ids of the products that are being added to the cart. */
  adding: value<readonly number[]>([]),
});
export type CartState = RecordOf<typeof CartState>;

/** Returns the cart with the buyer's latest changes. */
export const cartsIn = ({ carts, changes }: CartState) => withValue(carts, (all) => withChanges(all, changes));

/**
 * The cart, with optimistic updates: a new quantity or selection shows at once. The server gets only the result of
 * several quick taps, and later changes wait for the response. After a refusal, or if there is no response, the cart
 * shows the server's data again.
 */
export class CartBloc extends Bloc<EventOf<typeof CartEvent>, CartState> {
  protected readonly handlers = this.define({
    started: latest(
      (_, work) => {
        refreshBadgeCounts();
        return this.#load(work);
      },
      { group: "carts" },
    ),
    getCartItems: latest((_, work) => this.#load(work), { group: "carts" }),

    setSelectedAll: (_, work) => {
      const isOneFull = processableIn(this.#carts).some(isStoreSelected);
      this.#change(linesIn(this.#carts), { selected: isOneFull ? 0 : 1 }, work);
    },
    setSelectedStore: ({ id }, work) => {
      const store = this.#carts.find((one) => one.id === id);
      if (store) this.#change(store.products, { selected: isStoreSelected(store) ? 0 : 1 }, work);
    },
    setSelectedProduct: ({ cartId }, work) => {
      const line = this.#line(cartId);
      if (line) this.#change([line], { selected: line.selected === 1 ? 0 : 1 }, work);
    },

    addQty: ({ cartId }, work) => {
      const line = this.#line(cartId);
      if (!line) return;
      const qty = piecesOf(line) + 1;
      if (line.stock === null || qty <= line.stock) this.#change([line], { qty }, work);
      else showSnackBar("Tidak boleh lebih dari stock yang tersedia", { kind: "error" });
    },
    removeQty: ({ cartId }, work) => {
      const line = this.#line(cartId);
      const qty = line && fewerOf(line);
      if (line && qty) this.#change([line], { qty }, work);
    },

    saveSoon: latest(async (_, { signal }) => {
      await delay(untilNextTap, signal);
      if (!signal.aborted) this.add(CartEvent.save());
    }),
    save: queued(async (_, work) => {
      const { changes } = this.state;
      if (work.signal.aborted || !changes.size) return;
      const request = saveLines(linesIn(this.#carts), changes);
      await this.#settle(request, (carts) => withChanges(carts, changes), work);
      const newer = [...this.state.changes].filter(([cartId, change]) => change !== changes.get(cartId));
      work.emit(this.state.copyWith({ changes: new Map(newer) }));
    }),

    deleteProduct: droppable(
      async ({ cartId }, work) => {
        const isGone = await this.#delete([cartId], () => deleteItemCart(cartId), work);
        if (isGone) showSnackBar("1 Produk telah dihapus");
      },
      { by: ({ cartId }) => cartId },
    ),
    deleteAllUnprocessable: droppable(async (_, work) => {
      const cartIds = unprocessableIn(this.#carts).map(({ cartId }) => cartId);
      if (cartIds.length) await this.#delete(cartIds, () => deleteMultipleItemCart(cartIds), work);
    }),

    setWishlisted: ({ cartId, isWishlisted }, { emit }) => {
      const change = new Map([[cartId, { isWishList: Number(isWishlisted) }]]);
      emit(this.state.copyWith({ carts: withValue(this.state.carts, (carts) => withChanges(carts, change)) }));
      // the response to a running request may be older than this change
      if (isLoading(this.state.carts)) this.add(CartEvent.getCartItems());
    },

    getCartCheckout: droppable(async (_, { emit }) => {
      const left = leaveSignal();
      const seen = goodsIn(chosenIn(withoutLines(this.#carts, this.state.deleting)));
      emit(this.state.copyWith({ isLoadingCheckout: true }));
      try {
        await this.until(({ deleting }) => !deleting.length);
        const { changes } = this.state;
        await this.add(CartEvent.save());
        // if a change could not be saved, the checkout would contain something that the buyer doesn't want
        if (!left.aborted && hasResult(this.state.carts, (carts) => withChanges(carts, changes))) {
          await openCartCheckout(seen, left);
        }
      } catch (error) {
        if (left.aborted) return;
        logError("getCartCheckout", error);
        showFailure(error);
        this.add(CartEvent.getCartItems());
      } finally {
        emit(this.state.copyWith({ isLoadingCheckout: false }));
      }
    }),

    addToCart: droppable(
      async ({ productId, productVariantId, onAdded }, { emit, signal }) => {
        // the second tap of a double tap is ignored, even if it comes after the response
        const doubleTapIsOver = delay(500, signal);
        emit(this.state.copyWith({ adding: [...this.state.adding, productId] }));
        try {
          await addToCart(productId, productVariantId);
          // after the end of the session, the user may be another member, who has added nothing
          if (signal.aborted) return;
          showSnackBar("Berhasil ditambahkan ke keranjang.", { kind: "success", action: openCart });
          onAdded?.();
        } catch (error) {
          logError("addToCart", error);
          if (signal.aborted) return;
          // if there is no response, the buyer can look in the cart whether the product is there
          if (error instanceof UnknownOutcomeError) showSnackBar(messageOf(error), { kind: "error", action: openCart });
          else showFailure(error);
        } finally {
          refreshBadgeCounts();
          await doubleTapIsOver;
          emit(this.state.copyWith({ adding: this.state.adding.filter((id) => id !== productId) }));
        }
      },
      { by: ({ productId }) => productId },
    ),
  });

  constructor() {
    super(CartState());
  }

  #load(work: Work<CartState>) {
    return load(this, "carts", getCarts(work.signal), work);
  }

  /** The cart as the buyer sees it now. It comes from the state, because quick taps arrive before the next render. */
  get #carts(): readonly CartModel[] {
    return valueIn(cartsIn(this.state)) ?? [];
  }
  #line(cartId: number): Product | undefined {
    return linesIn(this.#carts).find((line) => line.cartId === cartId);
  }

  #change(lines: readonly Product[], change: Partial<Product>, { emit }: Work<CartState>) {
    const { changes, deleting } = this.state;
    const changed = lines.filter(({ cartId }) => !deleting.includes(cartId));
    const merged = changed.map(({ cartId }) => [cartId, { ...changes.get(cartId), ...change }] as const);
    emit(this.state.copyWith({ changes: new Map([...changes, ...merged]) }));
    this.add(CartEvent.saveSoon());
  }

  async #delete(cartIds: readonly number[], request: () => Promise<void>, work: Work<CartState>): Promise<boolean> {
    const others = [...this.state.changes].filter(([cartId]) => !cartIds.includes(cartId));
    const deleting = [...this.state.deleting, ...cartIds];
    work.emit(this.state.copyWith({ deleting, changes: new Map(others) }));
    // a change that is still being sent would add the line again
    await this.add(CartEvent.save());
    if (work.signal.aborted) return false;
    const isGone = await this.#settle(request(), (carts) => withoutLines(carts, cartIds), work);
    work.emit(this.state.copyWith({ deleting: this.state.deleting.filter((cartId) => !cartIds.includes(cartId)) }));
    refreshBadgeCounts();
    return isGone;
  }

  /**
   * Waits for a change on the server, applies it to the state, and loads the cart again. After a failure, the loaded
   * cart shows whether the change has arrived all the same. Returns whether the server has the change.
   */
  async #settle(request: Promise<void>, result: Change, { emit, signal }: Work<CartState>): Promise<boolean> {
    try {
      await request;
      emit(this.state.copyWith({ carts: withValue(this.state.carts, result) }));
      this.add(CartEvent.getCartItems());
      return true;
    } catch (error) {
      await this.add(CartEvent.getCartItems());
      if (signal.aborted) return false;
      if (!failureOf(this.state.carts) && hasResult(this.state.carts, result)) return true;
      logError("cart", error);
      showFailure(error);
      return false;
    }
  }
}

const untilNextTap = 300;

type Change = (carts: readonly CartModel[]) => readonly CartModel[];
const hasResult = (carts: Loaded<readonly CartModel[]>, change: Change) => equal(withValue(carts, change), carts);

const openCart = { label: "Lihat Keranjang", onPress: () => void pushNamedRoute("cart") };
