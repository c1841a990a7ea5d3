import {
  anyText,
  type Codec,
  dateTime,
  int,
  isJsonObject,
  json,
  list,
  model,
  money,
  type RecordOf,
  record,
  text,
} from "@/core/record";

/** One step on the way of a parcel. */
export const TrackingHistoryModel = record("TrackingHistoryModel", {
  date: dateTime(),
  desc: text({ or: "" }),
  location: text({ or: "" }),
});
export type TrackingHistoryModel = RecordOf<typeof TrackingHistoryModel>;

export const TrackingSummaryModel = record("TrackingSummaryModel", {
  awb: anyText(),
  courier: text(),
  service: text(),
  date: text(),
  desc: text(),
  amount: json(),
  weight: json(),
});
export type TrackingSummaryModel = RecordOf<typeof TrackingSummaryModel>;

export const TrackingDetailModel = record("TrackingDetailModel", {
  origin: text(),
  destination: text(),
  shipper: text(),
  receiver: text(),
});
export type TrackingDetailModel = RecordOf<typeof TrackingDetailModel>;

/** The courier's tracking data for the airway bill of a parcel. */
export const TrackingModel = record("TrackingModel", {
  status: text(),
  summary: model(TrackingSummaryModel),
  detail: model(TrackingDetailModel),
  histories: list(TrackingHistoryModel, { or: [] }),
});
export type TrackingModel = RecordOf<typeof TrackingModel>;

/** One event in the history of an order. */
export const OrderHistoryModel = record("OrderHistoryModel", {
  title: text({ or: "" }),
  desc: text({ or: "" }),
  date: dateTime(),
  /** The status code of the order at that time. */
  status: int(),
});
export type OrderHistoryModel = RecordOf<typeof OrderHistoryModel>;

/** The history of an order, oldest event first. */
export const OrderStatusModel = record("OrderStatusModel", {
  status: int(),
  history: list(OrderHistoryModel, { or: [] }),
});
export type OrderStatusModel = RecordOf<typeof OrderStatusModel>;

/** Reads a text whose JSON key is in camelCase, like most of GoSend's keys, and not in snake_case as usual. */
const sameKey = (key: string) => anyText({ key });

export const GoSendInsuranceModel = record("GoSendInsuranceModel", {
  applied: text(),
  fee: text(),
  product_description: text(),
  product_price: text(),
});
export type GoSendInsuranceModel = RecordOf<typeof GoSendInsuranceModel>;

/** A same-day delivery by motorcycle. */
export const GoSendTrackingModel = record("GoSendTrackingModel", {
  id: int(),
  orderNo: sameKey("orderNo"),
  status: text(),
  totalPrice: money({ key: "totalPrice" }),
  totalDiscount: money({ key: "totalDiscount" }),
  driverId: int({ key: "driverId" }),
  driverName: sameKey("driverName"),
  driverPhone: sameKey("driverPhone"),
  driverPhoto: sameKey("driverPhoto"),
  vehicleNumber: sameKey("vehicleNumber"),
  receiverName: sameKey("receiverName"),
  orderCreatedTime: dateTime({ key: "orderCreatedTime" }),
  orderDispatchTime: dateTime({ key: "orderDispatchTime" }),
  orderArrivalTime: dateTime({ key: "orderArrivalTime" }),
  orderClosedTime: dateTime({ key: "orderClosedTime" }),
  orderCancelledTime: dateTime({ key: "orderCancelledTime" }),
  sellerAddressName: sameKey("sellerAddressName"),
  sellerAddressDetail: sameKey("sellerAddressDetail"),
  buyerAddressName: sameKey("buyerAddressName"),
  buyerAddressDetail: sameKey("buyerAddressDetail"),
  bookingType: sameKey("bookingType"),
  liveTrackingUrl: sameKey("liveTrackingUrl"),
  bookingStatus: sameKey("bookingStatus"),
  cancelDescription: sameKey("cancelDescription"),
  insuranceDetails: model(GoSendInsuranceModel, { key: "insuranceDetails" }),
});
export type GoSendTrackingModel = RecordOf<typeof GoSendTrackingModel>;

export const DelivereeProofModel = record("DelivereeProofModel", { photoName: text(), imageUrl: text() });
export type DelivereeProofModel = RecordOf<typeof DelivereeProofModel>;

export const DelivereeLocationsModel = record("DelivereeLocationsModel", {
  id: int(),
  signatureUrl: text(),
  proofOfDeliveryPhotos: list(DelivereeProofModel, { or: [] }),
});
export type DelivereeLocationsModel = RecordOf<typeof DelivereeLocationsModel>;

/**
 * A stop of the truck. The first stop is the seller's address, the second the buyer's. A stop that can't be read
 * becomes an empty record, so that the other stop keeps its place in the list.
 */
const stop: Codec<DelivereeLocationsModel> = {
  read: (place) => (isJsonObject(place) ? DelivereeLocationsModel.fromJson(place) : DelivereeLocationsModel()),
  write: DelivereeLocationsModel.write,
};

export const DelivereeDriverModel = record("DelivereeDriverModel", {
  id: int(),
  name: text(),
  phone: anyText(),
  driverImageUrl: text(),
});
export type DelivereeDriverModel = RecordOf<typeof DelivereeDriverModel>;

/** A delivery by truck. */
export const DelivereeTrackingModel = record("DelivereeTrackingModel", {
  id: int(),
  customerId: int(),
  customerName: text(),
  driverId: int(),
  vehicleTypeId: int(),
  vehicleType: text(),
  companyId: int(),
  jobOrderUrl: text(),
  status: text(),
  note: text(),
  totalFees: money(),
  currency: text(),
  trackingUrl: text(),
  jobOrderNumber: text(),
  etaFromDriverToPickup: text(),
  distanceFromDriverToPickup: text(),
  createdAt: dateTime(),
  pickupTime: dateTime(),
  completedAt: dateTime(),
  locations: list(stop, { or: [] }),
  driver: model(DelivereeDriverModel),
});
export type DelivereeTrackingModel = RecordOf<typeof DelivereeTrackingModel>;
