/*
 * Checks `pickupService` on orders built from a few fields each, down to an order with no fields.
 */
import { expect, test } from "vitest";
import { pickupService } from "./courierKind";
import { TransactionModel } from "./transaction.model";

// With `isKiriminAja` 1, a missing booking code decides before the courier's name does, so
// `deliveree:van` gives `booked`. Once the code KA-1 is there, `lintas:reg` is left as `regular`,
// which gives null.
test.each([
  [{ courierCode: "lintas:reg" }, null],
  [{ courierCode: "Deliveree" }, "freight"],
  [{ courierCode: "gosend:instant" }, "sameDay"],
  [{ courierCode: "deliveree:van", isKiriminAja: 1 }, "booked"],
  [{ courierCode: "lintas:reg", isKiriminAja: 1 }, "booked"],
  [{ courierCode: "lintas:reg", isKiriminAja: 1, bookingCode: "KA-1" }, null],
  [{}, null],
])("for a parcel with %o, the service for the pickup request is: %s", (about, service) => {
  expect(pickupService(TransactionModel(about))).toBe(service);
});
