/*
 * Brings an order into the chat room without drawing anything. OrderBloc supplies the order,
 * starting from what the previous page may have handed over, and cardOf reduces it to the shape
 * that the room's messages use. The room then owns the attachment, and this component only watches
 * for its disappearance.
 */
import { valueIn } from "@/core/loaded";
import { relocatePage } from "@/core/navigator";
import { usePage } from "@/core/page";
import { useBloc, useBlocListener, usePageBloc } from "@/core/useBloc";
import { orderFromPreviousPage } from "@/modules/transaction/openOrder";
import { OrderBloc } from "@/modules/transaction/order.bloc";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { orderNumber } from "@/modules/transaction/transaction.service";
import { ChatProductModel, InvoiceHasStoreModel, ProductOrderModel } from "../../chatOrder.model";
import { type ChatRoomBloc, ChatRoomEvent } from "../../chatRoom.bloc";
import { useWhenThere } from "./useWhenThere";

interface OrderToAttachProps<R, A> {
  room: ChatRoomBloc<R, A>;
  storeId: number;
  orderId: number;
}

/** Loads the order with the given id, and attaches it to the next message. */
export function OrderToAttach<R, A>({ room, storeId, orderId }: OrderToAttachProps<R, A>) {
  const page = usePage();
  const bloc = usePageBloc(() => new OrderBloc({ id: orderId, isPurchase: true }, orderFromPreviousPage(page)));
  const [order] = useBloc(bloc, (state) => valueIn(state.order));
  // Runs for the first order found and not again, so a later update of the order can't bring back
  // an attachment that the member removed.
  useWhenThere(order, (found) => void room.add(ChatRoomEvent.setTransactionProduct({ order: cardOf(found) })));
  // once the order has been sent or removed, a reload of the page does not attach it again
  useBlocListener(room, (last, next) => {
    // Both sides are compared because the room may also have no attachment before the order has
    // loaded. Only the change from present to absent counts.
    if (last.transactionProduct && !next.transactionProduct) {
      relocatePage(page, "chat-certified-seller", { store_id: storeId });
    }
  });
  return null;
}

function cardOf(order: TransactionModel): InvoiceHasStoreModel {
  const { invoiceNumber, statusTransaction: status, total, productOrders } = order;
  // Keeps at most one product: three products give one card, and a missing list gives none.
  const cards = (productOrders ?? []).slice(0, 1).map(({ id, qty, productId, ...line }) => {
    const { productVariantId: variantId, productName: name, productImage: imageablePath } = line;
    const product = ChatProductModel({ id: productId ?? 0, variantId, name, imageablePath });
    return ProductOrderModel({ id, qty: qty ?? 0, product });
  });
  // The id comes from orderNumber, and OrderCard later passes this same id to openOrder.
  return InvoiceHasStoreModel({
    id: orderNumber(order),
    invoiceNumber: invoiceNumber ?? "",
    status,
    total,
    productOrders: cards,
  });
}
