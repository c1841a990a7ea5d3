import { maskName, takeFirstWords } from "@/ui/format/texts";
import { type CourierKind, courierKind } from "../transaction/courierKind";
import { isSent, statusOf } from "../transaction/orderStatus";
import type { TransactionModel } from "../transaction/transaction.model";

/**
 * By what a parcel is found: its receipt number or, for a seller whose courier has still to come and writes the receipt
 * himself, the code of the booking. Nothing before there can be one.
 */
export function parcelNumber(order: TransactionModel, isPurchase: boolean): ParcelNumber | null {
  if (isSent(order)) return { isBooking: false, text: order.receiptNumber };
  if (statusOf(order) !== "waitDelivery" || isPurchase || !order.bookingCode) return null;
  const isBooking = order.isKiriminAja === 1;
  return { isBooking, text: isBooking ? order.bookingCode : order.receiptNumber };
}
export interface ParcelNumber {
  readonly isBooking: boolean;
  readonly text: string | null;
}

/** Who gets the goods. Where the marketplace sends the courier, a seller need not know his customer's whole name. */
export function recipientLines(order: TransactionModel, isPurchase: boolean): readonly string[] {
  const { name, phone } = order;
  const kind = shownKind(order);
  if (kind === "regular") {
    const shortName = takeFirstWords(name, 2);
    return shortName.includes(" ") ? [shortName, phone ?? "-"] : [`${shortName} ${phone ?? "-"}`];
  }
  if (isPurchase) return [name ?? "-"];
  return [maskName(kind === "booked" ? name : name && takeFirstWords(name, 1))];
}

/** Where they go: all of it for whoever writes it on the parcel. */
export function addressLines(order: TransactionModel): readonly string[] {
  const { address, addressProvince } = order;
  const kind = shownKind(order);
  if (kind === "regular") return [address ?? "-", ...(addressProvince ? [addressProvince] : [])];
  if (kind !== "booked") return [addressProvince ?? "-"];
  return [maskName(address?.split(" ").slice(0, 3).join(" ")), addressProvince ?? "-"];
}

/** Only who surely writes the address on the parcel himself reads it: it is easier hidden than taken back. */
function shownKind(order: TransactionModel): CourierKind {
  const kind = courierKind(order);
  return kind === "regular" && order.isKiriminAja !== 0 ? "booked" : kind;
}
