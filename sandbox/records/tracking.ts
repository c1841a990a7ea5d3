/*
 * Derives shipping records from the times in an order's steps, without storing any tracking
 * history. `airwayBill` and `complaintBill` each settle the direction and the parcel, then leave
 * the history to `billOf`. `sameDayBooking` and `freightJob` describe couriers that are called to
 * the store, and return undefined unless the courier's code and a booking code match. All but the
 * complaint bills read their moments through `since`, where undefined means that the step hasn't
 * happened.
 */
import type { Parcel } from "../world/complaints";
import { type Deal, type Order, type OrderState, type StoreOrder, stateOf } from "../world/orders";
import { HOUR, timeText } from "../world/time";

/** The courier's airway bill with its history, or undefined until the parcel is sent. */
export function airwayBill({ order, part }: Deal) {
  const { courier, sender, receiptNumber } = part;
  const sentAt = since(part, "sending");
  if (!sentAt || !courier || !receiptNumber) return undefined;
  // A `sender` on the part takes precedence for the name and the service, but the price below is
  // still that of the courier on the order.
  const { name, kind } = sender ?? courier;
  const parcel = { courier: name, receiptNumber, sentAt, arrivedAt: since(part, "arrived") };
  return billOf(parcel, { from: storeIn(part), to: buyerOf(order), service: kind, price: courier.price });
}

/** The airway bill of goods that are returned because of a complaint ("back"), or of their replacement ("again"). */
export function complaintBill({ order, part }: Deal, way: "back" | "again") {
  // Returned goods travel from the buyer to the store and replacements the other way, so the two
  // ends are swapped.
  const [from, to] = way === "back" ? [buyerOf(order), storeIn(part)] : [storeIn(part), buyerOf(order)];
  const parcel = way === "back" ? part.complaint?.returned : part.complaint?.replacement;
  // Without a complaint, or before the goods in this direction are sent, there is no parcel and
  // the result is undefined. The price is 0 in both directions.
  return parcel && billOf(parcel, { from, to, service: "Reguler", price: 0 });
}

interface Stop {
  name: string;
  city: string;
}
const storeIn = ({ store }: StoreOrder): Stop => ({ name: store.name, city: store.city.name });
const buyerOf = ({ address, buyer }: Order): Stop => ({
  name: address?.recipient ?? buyer.name,
  city: address?.district?.city.name ?? "kota tujuan",
});

/**
 * Expects a parcel that has been sent, since the whole history is counted from `sentAt`.
 */
function billOf(
  { courier, receiptNumber, sentAt, arrivedAt }: Parcel,
  { from, to, service, price }: { from: Stop; to: Stop; service: string; price: number },
) {
  // Each stop lies a fixed number of hours after sending, and only those up to now, or up to the
  // arrival, are kept. Five hours after sending, the stops at 0 and 4 show. A parcel that arrived
  // after 10 hours never shows those at 16 and 22.
  const stops = [
    { after: 0, desc: "Paket diterima di gerai", location: from.city },
    { after: 4, desc: "Paket diberangkatkan ke kota tujuan", location: `Hub ${from.city}` },
    { after: 16, desc: "Paket tiba di kota tujuan", location: `Hub ${to.city}` },
    { after: 22, desc: "Paket dibawa kurir ke alamat penerima", location: to.city },
  ]
    .map(({ after, ...stop }) => ({ ...stop, at: sentAt + after * HOUR }))
    .filter(({ at }) => at <= (arrivedAt ?? Date.now()));
  // Added after the filter, so that the delivery is the last stop and `summary.desc` takes its
  // text from it.
  if (arrivedAt) stops.push({ desc: `Paket diterima oleh ${to.name}`, location: to.city, at: arrivedAt });
  return {
    status: arrivedAt ? "DELIVERED" : "ON PROCESS",
    summary: {
      awb: receiptNumber,
      courier,
      service,
      date: timeText(sentAt),
      desc: stops.at(-1)?.desc ?? null,
      amount: price,
      weight: "1",
    },
    detail: { origin: from.city, destination: to.city, shipper: from.name, receiver: to.name },
    histories: stops.map(({ at, desc, location }) => ({ date: timeText(at), desc, location })),
  };
}

/**
 * The booking of a motorcycle courier, or undefined if none has been called. Its links lead to the sandbox at `origin`,
 * in place of the courier company's web site.
 */
export function sameDayBooking({ order, part }: Deal, origin: string) {
  const { courier, bookingCode, store, id } = part;
  if (!courier?.code.startsWith("gosend") || !bookingCode) return undefined;
  const state = stateOf(part);
  // `as const` keeps the names as literal types, which `since` needs for its `OrderState`
  // parameter.
  const [packedAt, sentAt, arrivedAt] = (["packing", "sending", "arrived"] as const).map((step) => since(part, step));
  // States outside this table give undefined, which is sent as "Completed" below. The cast to
  // string is what lets the other states be looked up at all.
  const status = {
    packing: "Enroute Pickup",
    sending: "Enroute Drop",
    declined: "Cancelled",
    confirming: "Finding Driver",
  }[state as string];
  // `orderDispatchTime` is set a quarter of an hour after packing. `orderArrivalTime` is the
  // moment when the parcel is sent, so it means the driver's arrival at the store, while
  // `orderClosedTime` is the delivery to the buyer.
  return {
    id,
    orderNo: bookingCode,
    status: status ?? "Completed",
    totalPrice: courier.price,
    totalDiscount: 0,
    driverId: 71,
    driverName: "Rahmat Hidayat",
    driverPhone: "081298765432",
    driverPhoto: `${origin}/storage/avatar/Rahmat%20Hidayat.svg`,
    vehicleNumber: "D4821VL",
    receiverName: arrivedAt ? order.buyer.name : null,
    orderCreatedTime: isoText(packedAt ?? order.createdAt),
    orderDispatchTime: packedAt ? isoText(packedAt + HOUR / 4) : null,
    orderArrivalTime: sentAt ? isoText(sentAt) : null,
    orderClosedTime: arrivedAt ? isoText(arrivedAt) : null,
    orderCancelledTime: null,
    sellerAddressName: store.name,
    sellerAddressDetail: store.street,
    buyerAddressName: order.address?.recipient ?? order.buyer.name,
    buyerAddressDetail: order.address?.street ?? "",
    bookingType: courier.kind,
    liveTrackingUrl: `${origin}/web/peta/${bookingCode}`,
    bookingStatus: status ?? "Completed",
    cancelDescription: null,
    insuranceDetails: { applied: "false", fee: "0", product_description: "", product_price: String(order.amount) },
  };
}

/**
 * The booking of a delivery van, with photos of the goods at pickup and delivery. Undefined if no van has been called.
 */
export function freightJob({ order, part }: Deal, origin: string) {
  const { courier, bookingCode, id } = part;
  if (!courier?.code.startsWith("deliveree") || !bookingCode) return undefined;
  const [packedAt, sentAt, arrivedAt] = (["packing", "sending", "arrived"] as const).map((step) => since(part, step));
  // The latest step is tested first, because a delivered parcel also has a time for sending.
  const status = arrivedAt ? "delivery_completed" : sentAt ? "delivery_in_progress" : "driver_accept_booking";
  // The remainder picks one of eight pictures, so part 21 uses number 5. Pickup and delivery show
  // the same picture and differ only in name.
  const photo = (name: string) => ({ photo_name: name, image_url: `${origin}/storage/produk/console/${id % 8}-1.svg` });
  return {
    id,
    customer_id: order.buyer.id,
    customer_name: order.buyer.name,
    driver_id: 12,
    vehicle_type_id: 3,
    vehicle_type: "Van",
    company_id: 1,
    job_order_url: null,
    status,
    note: null,
    total_fees: courier.price,
    currency: "IDR",
    tracking_url: `${origin}/web/peta/${bookingCode}`,
    job_order_number: bookingCode,
    eta_from_driver_to_pickup: "15 menit",
    distance_from_driver_to_pickup: "4,2 km",
    created_at: isoText(packedAt ?? order.createdAt),
    pickup_time: sentAt ? isoText(sentAt) : null,
    completed_at: arrivedAt ? isoText(arrivedAt) : null,
    locations: [
      { id: 1, signature_url: null, proof_of_delivery_photos: sentAt ? [photo("pickup")] : [] },
      { id: 2, signature_url: null, proof_of_delivery_photos: arrivedAt ? [photo("drop")] : [] },
    ],
    driver: {
      id: 12,
      name: "Asep Saputra",
      phone: "081311223344",
      driver_image_url: `${origin}/storage/avatar/Asep%20Saputra.svg`,
    },
  };
}

/**
 * Takes the first step with this state, so a state that occurs twice counts from its first time.
 */
const since = ({ steps }: StoreOrder, state: OrderState) => steps.find((step) => step.state === state)?.at;
/**
 * Puts a "T" in place of the first space in the text from `timeText`, as ISO 8601 separates date
 * and time.
 */
const isoText = (moment: number) => timeText(moment).replace(" ", "T");
