/*
 * Checks how tracking data becomes the status, steps, proofs and driver shown to users.
 * Motorcycles and trucks are tested apart, because the steps of a motorcycle follow from its
 * status and those of a truck from the times it has.
 */
import { expect, test } from "vitest";
import { DelivereeTrackingModel, GoSendTrackingModel } from "@/modules/transaction/tracking.model";
import {
  courierStatusTexts,
  freightStatus,
  freightSteps,
  sameDayDriver,
  sameDayStatus,
  sameDaySteps,
} from "./liveTracking";

// The last two rows hold statuses that are not in the table and count as finding a driver. Every
// plain object inherits "constructor", so a bare property access would find a function there
// instead of nothing.
test.each([
  ["Finding Driver", "Mencari Driver", 0],
  ["Enroute Pickup", "Menjemput Pesanan", 2],
  ["Enroute Drop", "Mengantar Pesanan", 3],
  ["Completed", "Pesanan Sampai", 4],
  ["Cancelled", "Pesanan Dibatalkan", 0],
  ["Driver not found", "Kurir Tidak Ditemukan", 0],
  ["something new", "Mencari Driver", 0],
  ["constructor", "Mencari Driver", 0],
])("for a motorcycle with the status %s, shows the text %s and %i steps", (status, text, count) => {
  const booking = GoSendTrackingModel({ status });
  expect(courierStatusTexts[sameDayStatus(booking)]).toBe(text);
  // The booking has no times, so the count depends on the status alone: "Enroute Drop" starts at
  // index 1 of four steps, which leaves 3.
  expect(sameDaySteps(booking)).toHaveLength(count);
});

test("shows sample data where the courier sends no data about the driver", () => {
  // The plate gets spaces around its digits, so "B1234ABC" becomes the same text as the sample
  // plate.
  const plates = [null, "", "B1234ABC", "D 4821 VL"].map((vehicleNumber) => GoSendTrackingModel({ vehicleNumber }));
  expect(plates.map((booking) => sameDayDriver(booking).plate)).toEqual([
    "B 1234 ABC",
    "B 1234 ABC",
    "B 1234 ABC",
    "D 4821 VL",
  ]);
  expect(sameDayDriver(GoSendTrackingModel())).toMatchObject({ name: "Driver Name", phone: "0812341234" });
});

const [created, picked, done] = ["2026-08-05T08:00:00", "2026-08-05T09:00:00", "2026-08-05T10:00:00"];
/**
 * Has a signature too, to show that a photo goes before it.
 */
const photo = { proof_of_delivery_photos: [{ image_url: "photo" }], signature_url: "name" };
const signature = { proof_of_delivery_photos: [], signature_url: "name" };
// Proofs are listed newest step first. `created_at` gives two steps without proof, and an
// unreadable time gives none. The null location keeps its place, so the signature still belongs to
// the arrival.
test.each([
  ["was ordered", { created_at: created }, [undefined, undefined]],
  [
    "has picked up the parcel",
    { created_at: created, pickup_time: picked, locations: [photo] },
    ["photo", undefined, undefined],
  ],
  [
    "has arrived",
    { created_at: created, pickup_time: picked, completed_at: done, locations: [null, signature] },
    ["name", null, undefined, undefined],
  ],
  ["has sent an unreadable time", { created_at: "soon", pickup_time: picked }, [undefined]],
])("the steps of a truck that %s have the proofs $2", (_, job, proofs) => {
  expect(freightSteps(DelivereeTrackingModel.fromJson(job)).map(({ proof }) => proof)).toEqual(proofs);
});

test("shows the status of a cancelled truck", () =>
  expect(courierStatusTexts[freightStatus(DelivereeTrackingModel({ status: "canceled" }))]).toBe("Pesanan Dibatalkan"));
