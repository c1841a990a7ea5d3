import { read } from "@/core/blocs";
import { getComplaintCharge, inputReceipt } from "../complaint/complaint.service";
import { tellComplaintChanged } from "../complaint/complaintAction.bloc";
import { signedInMember } from "../profile/signedInMember";
import { ownStoreOf } from "../store/ownStore";
import { OrderListEvent, PurchaseListBloc, SaleListBloc } from "../transaction/orderList.bloc";
import { isSent } from "../transaction/orderStatus";
import { submitSaleReceipt } from "../transaction/receipt.service";
import type { TransactionModel } from "../transaction/transaction.model";
import { getOrder, orderNumber } from "../transaction/transaction.service";

/** Something that a member has handed to a courier, and of which he tells the number. */
export interface SentParcel {
  /** The regions between which it travels. */
  getRoute(): Promise<{ origin: number | null; destination: number | null }>;
  /** By whom it goes when the sender names nobody else. */
  readonly courierCode: string | null;
  submit(sent: { courierCode: string; receiptNumber: string }): Promise<string>;
  /** The number that the server has, for an answer that got lost. */
  getReceipt(): Promise<string | null>;
  /** Whatever came of it, lists and pages show it. */
  renew(): void;
}

/** A seller sends what he has sold. */
export function soldParcel(order: TransactionModel): SentParcel {
  const id = orderNumber(order);
  return {
    getRoute: async () => {
      const origin = ownStoreOf(await signedInMember())?.regionCode ?? null;
      return { origin, destination: order.regionCode };
    },
    courierCode: order.courierCode,
    submit: (sent) => submitSaleReceipt(id, sent),
    getReceipt: async () => {
      const now = await getOrder({ id, isPurchase: false });
      return isSent(now) ? now.receiptNumber : null;
    },
    renew: () => read(SaleListBloc).add(OrderListEvent.renew()),
  };
}

/** A buyer sends back what he complains of, by the number of a certified store's complaint or of anybody else's fine. */
export function returnedParcel(
  order: TransactionModel,
  { id, isCertified, destination }: { id: number; isCertified: boolean; destination: number | null },
): SentParcel {
  const orderId = orderNumber(order);
  return {
    getRoute: async () => ({ origin: order.regionCode, destination }),
    courierCode: null,
    submit: ({ courierCode: courier, receiptNumber }) => inputReceipt({ id, isCertified, courier, receiptNumber }),
    getReceipt: async () => {
      if (!isCertified) return (await getComplaintCharge(orderId))?.receiptNumber ?? null;
      const now = await getOrder({ id: orderId, isPurchase: true });
      return now.complainOfficialStore?.complainReturn?.receiptNumber ?? null;
    },
    renew: () => {
      tellComplaintChanged(orderId);
      read(PurchaseListBloc).add(OrderListEvent.renew());
    },
  };
}
