/*
 * Draws an order as a small card within the chat: a picture, the status, the invoice number and
 * the total. The whole card is one button that opens the order by its id.
 */
import { OrderStatusChip } from "@/modules/transaction/OrderStatusLabel";
import { openOrder } from "@/modules/transaction/openOrder";
import { orderStatusFromCode, orderStatusLabel } from "@/modules/transaction/orderStatus";
import { formatRupiah } from "@/ui/format/numbers";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import type { InvoiceHasStoreModel } from "../../chatOrder.model";

/** The order that a message is about. */
export function OrderCard({ order, isCertified }: { order: InvoiceHasStoreModel; isCertified: boolean }) {
  // Only the first product order supplies the picture. If the list is empty, the optional chaining
  // yields undefined as the address and the rest of the card is drawn as usual. The status code is
  // converted to a status first, then to a label that also depends on isCertified.
  return (
    <button
      type="button"
      onClick={() => openOrder(order.id, { isPurchase: true })}
      className="flex w-225 max-w-full items-center gap-8 rounded-4 border border-line bg-white p-8 text-left"
    >
      <NetworkImageView url={order.productOrders[0]?.product?.imageablePath} className="size-47 rounded-4" />
      <span className="flex min-w-0 flex-col items-start gap-2 text-10 leading-135">
        <OrderStatusChip {...orderStatusLabel(orderStatusFromCode(order.status), { isCertified })} />
        <span className="max-w-full truncate">{order.invoiceNumber}</span>
        <span className="font-medium">{formatRupiah(order.total)}</span>
      </span>
    </button>
  );
}
