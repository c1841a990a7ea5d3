import { read } from "@/core/blocs";
import { inputReceipt } from "@/modules/complaint/complaint.service";
import { tellComplaintChanged } from "@/modules/complaint/complaintAction.bloc";
import { signedInMember } from "@/modules/profile/signedInMember";
import { ownStoreOf } from "@/modules/store/ownStore";
import { getComplaintCharge } from "@/modules/transaction/complaintCharge";
import { OrderListEvent, PurchaseListBloc, SaleListBloc } from "@/modules/transaction/orderList.bloc";
import { isSent } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { getOrder, orderNumber } from "@/modules/transaction/transaction.service";
import { submitSaleReceipt } from "./receipt.service";

/** A parcel that a member has handed to a courier, and whose receipt number the member enters. */
export interface SentParcel {
  /** Loads the regions between which the parcel travels. */
  getRoute(): Promise<{ origin: number | null; destination: number | null }>;
  /** The courier to use if the sender chooses no other. */
  readonly courierCode: string | null;
  submit(sent: { courierCode: string; receiptNumber: string }): Promise<string>;
  /** Loads the number that the server has, to find out the outcome if there was no response. */
  getReceipt(): Promise<string | null>;
  /** Renews other places that show the parcel, whatever the outcome. */
  renew(): void;
}

/** The parcel with which a seller sends an order. */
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

/**
 * The parcel with which a buyer returns goods after a complaint. `id` is the complaint's id for a certified store, and
 * the id of the fine for every other seller.
 */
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
