import { messageOf, UnknownOutcomeError } from "@/core/api";
import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import { NotificationBloc, NotificationEvent } from "../notification/notification.bloc";
import { addToCart } from "./cart.service";

export const CartEvent = events<{
  addToCart: { productId: number; productVariantId: number | null; onAdded?: () => void };
}>("CartEvent");

export const CartState = record("CartState", {
  /** The products on their way into the cart. */
  adding: value<readonly number[]>([]),
});
export type CartState = RecordOf<typeof CartState>;

export class CartBloc extends Bloc<EventOf<typeof CartEvent>, CartState> {
  protected readonly handlers = this.define({
    addToCart: droppable(
      async ({ productId, productVariantId, onAdded }, { emit }) => {
        emit(this.state.copyWith({ adding: [...this.state.adding, productId] }));
        try {
          await addToCart(productId, productVariantId);
          showSnackBar("Berhasil ditambahkan ke keranjang.", { kind: "success", action: openCart });
          onAdded?.();
        } catch (error) {
          logError("addToCart", error);
          // whoever got no answer finds it in the cart
          if (error instanceof UnknownOutcomeError) showSnackBar(messageOf(error), { kind: "error", action: openCart });
          else showFailure(error);
        } finally {
          read(NotificationBloc).add(NotificationEvent.getNotificationCount());
          emit(this.state.copyWith({ adding: this.state.adding.filter((id) => id !== productId) }));
        }
      },
      { by: ({ productId }) => productId },
    ),
  });

  constructor() {
    super(CartState());
  }
}

const openCart = { label: "Lihat Keranjang", onPress: () => void pushNamedRoute("cart") };
