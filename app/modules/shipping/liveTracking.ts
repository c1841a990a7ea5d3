import { lookUp } from "@/core/record";
import type {
  DelivereeDriverModel,
  DelivereeLocationsModel,
  DelivereeTrackingModel,
  GoSendTrackingModel,
} from "@/modules/transaction/tracking.model";

/** The status of a delivery by motorcycle or truck. */
export type CourierTrackingStatus = keyof typeof courierStatusTexts;

export const courierStatusTexts = {
  findingDriver: "Mencari Driver",
  pickUp: "Menjemput Pesanan",
  delivery: "Mengantar Pesanan",
  completed: "Pesanan Sampai",
  cancelled: "Pesanan Dibatalkan",
  driverNotFound: "Kurir Tidak Ditemukan",
} as const;

/** One step of a delivery. */
export interface CourierStep {
  readonly time: Date | null;
  readonly text: string;
  /** The address of a picture that proves the step. */
  readonly proof?: string | null;
}

const arrived = "Pesanan Telah Tiba di Tujuan.";
const onTheWay = "Paket Sudah di Pick Up dan Driver Sedang Mengantar Pesanan ke Alamat Tujuan.";
const coming = "Driver Sedang Menuju ke Alamat Penjual.";
const asked = "Penjual Menunggu Pick Up.";

const sameDayStatuses: Readonly<Record<string, CourierTrackingStatus>> = {
  "Finding Driver": "findingDriver",
  "Enroute Pickup": "pickUp",
  "Enroute Drop": "delivery",
  Completed: "completed",
  Cancelled: "cancelled",
  "Driver not found": "driverNotFound",
};
export const sameDayStatus = ({ status }: GoSendTrackingModel): CourierTrackingStatus =>
  lookUp(sameDayStatuses, status) ?? "findingDriver";

/** Returns the steps of the motorcycle so far, newest first. Empty without a driver, and after a cancellation. */
export function sameDaySteps(booking: GoSendTrackingModel): readonly CourierStep[] {
  const all = [
    { time: booking.orderClosedTime, text: arrived },
    { time: booking.orderArrivalTime, text: onTheWay },
    { time: booking.orderDispatchTime, text: coming },
    { time: booking.orderCreatedTime, text: asked },
  ];
  const begin = latestSteps[sameDayStatus(booking)];
  return begin === undefined ? [] : all.slice(begin);
}
const latestSteps: { readonly [S in CourierTrackingStatus]?: number } = { completed: 0, delivery: 1, pickUp: 2 };

const freightStatuses: Readonly<Record<string, CourierTrackingStatus>> = {
  cs_finding_driver: "findingDriver",
  driver_accept_booking: "pickUp",
  delivery_in_progress: "delivery",
  delivery_completed: "completed",
  canceled: "cancelled",
  locating_driver_timeout: "driverNotFound",
};
export const freightStatus = ({ status }: DelivereeTrackingModel): CourierTrackingStatus =>
  lookUp(freightStatuses, status) ?? "findingDriver";

/** Returns the steps of the truck so far, newest first. A step has happened if it has a time. */
export function freightSteps({
  createdAt,
  pickupTime,
  completedAt,
  locations: [pickup, drop],
}: DelivereeTrackingModel): readonly CourierStep[] {
  return [
    { time: completedAt, text: arrived, proof: proofOf(drop) },
    { time: pickupTime, text: onTheWay, proof: proofOf(pickup) },
    { time: createdAt, text: coming },
    { time: createdAt, text: asked },
  ].filter(({ time }) => time);
}

const proofOf = (stop: DelivereeLocationsModel | undefined) =>
  stop?.proofOfDeliveryPhotos[0]?.imageUrl ?? stop?.signatureUrl;

/**
 * The driver of a motorcycle or a truck. For a motorcycle, sample data replaces a missing name, phone number or number
 * plate.
 */
export interface Driver {
  readonly name: string;
  readonly phone: string;
  /** The number to call. Null or empty if the courier has sent no number: `phone` is then only a placeholder. */
  readonly number: string | null;
  readonly photo: string | null;
  readonly plate?: string;
}

export const sameDayDriver = ({
  driverName,
  driverPhone,
  driverPhoto,
  vehicleNumber,
}: GoSendTrackingModel): Driver => ({
  name: driverName || "Driver Name",
  phone: driverPhone || "0812341234",
  number: driverPhone,
  photo: driverPhoto,
  plate: (vehicleNumber || "B 1234 ABC").replace(/\s*(\d+)\s*/g, " $1 ").trim(),
});
export const freightDriver = ({ name, phone, driverImageUrl }: DelivereeDriverModel): Driver => ({
  name: name ?? "-",
  phone: phone ?? "-",
  number: phone,
  photo: driverImageUrl,
});
