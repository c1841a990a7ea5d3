import type { TransactionModel } from "./transaction.model";

/**
 * How an order is delivered:
 * - `sameDay`: a motorcycle that the marketplace books, with live tracking
 * - `freight`: a truck that the marketplace books, with live tracking
 * - `booked`: a courier who prints the airway bill and needs only a booking code from the seller
 * - `regular`: any other courier, whose receipt number the seller enters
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

/** Whether a courier picks up the parcel from the seller, who has to request this. */
export const isPickupCourierOrder = (order: Shipped) => order.isKiriminAja === 1 || courierKind(order) !== "regular";

/**
 * Returns where to request the pickup. Null if the seller brings the parcel to the courier, or if a `booked` courier
 * has been requested already.
 */
export function pickupService(
  order: Shipped & Pick<TransactionModel, "bookingCode">,
): Exclude<CourierKind, "regular"> | null {
  if (order.isKiriminAja === 1 && !order.bookingCode) return "booked";
  const kind = courierKind(order);
  return kind === "sameDay" || kind === "freight" ? kind : null;
}
