import { orFindOut } from "@/core/api";
import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, load, submit, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { ShippingDeliveryServiceModell } from "../checkout/shipping.model";
import { signedInMember } from "../profile/signedInMember";
import { ownStoreOf } from "../store/ownStore";
import { OrderListEvent, SaleListBloc } from "../transaction/orderList.bloc";
import { isSent } from "../transaction/orderStatus";
import { getCourierBy, submitSaleReceipt } from "../transaction/receipt.service";
import type { TransactionModel } from "../transaction/transaction.model";
import { getOrder, orderNumber } from "../transaction/transaction.service";

export const ReceiptEvent = events<{
  /** Who can carry the parcel. */
  getCourierBy: void;
  /** Without a courier of the seller's choice, the one that the buyer has paid for has it. */
  submitReceipt: { receipt: string; courier: ShippingDeliveryServiceModell | null };
}>("ReceiptEvent");

export const ReceiptState = record("ReceiptState", {
  couriers: value<Loaded<readonly ShippingDeliveryServiceModell[]>>(waiting),
  submitting: value<Loaded<string> | null>(null),
});
export type ReceiptState = RecordOf<typeof ReceiptState>;

/** The receipt of one order. Each open form has its own, so that no number goes to the wrong one. */
export class ReceiptBloc extends Bloc<EventOf<typeof ReceiptEvent>, ReceiptState> {
  protected readonly handlers = this.define({
    getCourierBy: latest((_, work) => {
      const couriers = async () => {
        const origin = ownStoreOf(await signedInMember())?.regionCode ?? null;
        return getCourierBy({ origin, destination: this.order.regionCode }, work.signal);
      };
      return load(this, "couriers", couriers(), work);
    }),

    submitReceipt: droppable(async ({ receipt, courier }, work) => {
      const id = orderNumber(this.order);
      const sent = { receiptNumber: receipt.trim(), courierCode: courier?.code ?? this.order.courierCode ?? "" };
      const isThere = async () => {
        const order = await getOrder({ id, isPurchase: false });
        const isTaken = isSent(order) && order.receiptNumber === sent.receiptNumber;
        return isTaken ? "Nomor resi berhasil disimpan." : undefined;
      };
      const request = orFindOut(submitSaleReceipt(id, sent), isThere);
      await submit(this, "submitting", request, work).finally(() => read(SaleListBloc).add(OrderListEvent.renew()));
    }),
  });

  constructor(private readonly order: TransactionModel) {
    super(ReceiptState());
    this.add(ReceiptEvent.getCourierBy());
  }
}
