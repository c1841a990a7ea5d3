import { type CourierKind, courierKind } from "@/modules/transaction/courierKind";
import { isSent, statusOf } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { maskName, takeFirstWords } from "@/ui/format/texts";

/**
 * Returns the number that identifies a parcel. This is the receipt number. If a booked courier has not picked up the
 * parcel yet, the seller gets the booking code instead. Null if there is nothing to track.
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

/**
 * Returns the recipient. If the marketplace books the courier, the seller doesn't need the buyer's full name and gets a
 * masked name.
 */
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

/**
 * Returns the recipient's address, the same for the buyer and the seller. It is complete only if the seller brings the
 * parcel to the courier.
 */
export function addressLines(order: TransactionModel): readonly string[] {
  const { address, addressProvince } = order;
  const kind = shownKind(order);
  if (kind === "regular") return [address ?? "-", ...(addressProvince ? [addressProvince] : [])];
  if (kind !== "booked") return [addressProvince ?? "-"];
  return [maskName(address?.split(" ").slice(0, 3).join(" ")), addressProvince ?? "-"];
}

/**
 * The kind of courier that decides how much of the name and the address is shown. If `isKiriminAja` is unknown, a
 * `regular` courier counts as `booked`, so that no complete address is shown by mistake.
 */
function shownKind(order: TransactionModel): CourierKind {
  const kind = courierKind(order);
  return kind === "regular" && order.isKiriminAja !== 0 ? "booked" : kind;
}
