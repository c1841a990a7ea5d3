import type { TransactionModel } from "./transaction.model";

/**
 * Who carries an order: a motorcycle or a truck that the marketplace sends and that can be followed live, a courier who
 * prints the airway bill himself and needs only a booking code, or one whose receipt number the seller types in.
 */
export type CourierKind = "sameDay" | "freight" | "booked" | "regular";

export function courierKind({ courierCode, isKiriminAja }: Shipped): CourierKind {
  if (isGoSendCourier(courierCode)) return "sameDay";
  if (isDelivereeCourier(courierCode)) return "freight";
  return isKiriminAja === 1 ? "booked" : "regular";
}
type Shipped = Pick<TransactionModel, "courierCode" | "isKiriminAja">;

export const isGoSendCourier = (code: string | null) => has(code, "gosend");
const isDelivereeCourier = (code: string | null) => has(code, "deliveree");
const has = (code: string | null, name: string) => !!code?.toLowerCase().includes(name);

/** The courier comes to the seller, who has to ask for him. */
export const isPickupCourierOrder = (order: Shipped) => order.isKiriminAja === 1 || courierKind(order) !== "regular";

/** Whom to ask. Nobody where the seller brings the parcel himself, or where a courier is booked already. */
export function pickupService(
  order: Shipped & Pick<TransactionModel, "bookingCode">,
): Exclude<CourierKind, "regular"> | null {
  if (order.isKiriminAja === 1 && !order.bookingCode) return "booked";
  const kind = courierKind(order);
  return kind === "sameDay" || kind === "freight" ? kind : null;
}
