/*
 * Answers calls for an order's history and for the tracking of its parcels. The handlers find the
 * deal through `dealFor`, build a record from it and answer with that record, or refuse when there
 * is none. Only the history call looks for a top-up first.
 */
import { type Api, type ApiCall, member, ok, refuse } from "../api";
import { dealFor } from "../deals";
import { orderHistory } from "../records/order";
import { airwayBill, complaintBill, freightJob, sameDayBooking } from "../records/tracking";

/** The history of orders, and the tracking of their parcels. */
export function trackingRoutes(api: Api) {
  // A top-up belongs to no store, and is found by the id of the whole order.
  api.get("/order/status/:id", (c) => {
    const topup = c.var.world.orders.get(Number(c.req.param("id")));
    if (topup?.topup && topup.buyer === member(c)) return ok(orderHistory({ order: topup }));
    return ok(orderHistory(dealFor(c)));
  });

  api.get("/order/tracking/:id/:parcel", (c) => {
    const deal = dealFor(c);
    const parcel = c.req.param("parcel");
    // `main` is the order's own parcel. Any other text means a complaint: `replacement` picks
    // "again", and everything else picks "back".
    const bill =
      parcel === "main" ? airwayBill(deal) : complaintBill(deal, parcel === "replacement" ? "again" : "back");
    return bill ? ok(bill) : refuse(200, "Data lacak pengiriman tidak ditemukan.");
  });
  api.get("/order/tracking_gosend/:id", (c) => {
    const booking = sameDayBooking(dealFor(c), originOf(c));
    return booking ? ok(booking) : refuse(404, "Kurir belum dipesan untuk pesanan ini.");
  });
  api.get("/order/tracking_deliveree/:id", (c) => {
    const job = freightJob(dealFor(c), originOf(c));
    return job ? ok(job) : refuse(404, "Kurir belum dipesan untuk pesanan ini.");
  });
}

const originOf = (c: ApiCall) => new URL(c.req.url).origin;
