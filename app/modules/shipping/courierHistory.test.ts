/*
 * Checks the order of a parcel's steps with a list that holds both a tie and a missing date.
 */
import { expect, test } from "vitest";
import { TrackingHistoryModel } from "@/modules/transaction/tracking.model";
import { newestFirst } from "./courierHistory";

test("lists the newest step first, even if two steps have the same time, and steps without a date last", () => {
  const written = [
    { desc: "accepted", date: "2026-08-01 09:00:00" },
    { desc: "lost its date", date: null },
    { desc: "arrived at the hub", date: "2026-08-02 09:00:00" },
    { desc: "sorted", date: "2026-08-02 09:00:00" },
  ];
  // Newest first means that "sorted", written after "arrived at the hub", must come before it
  // despite the equal times.
  const steps = newestFirst(written.map(TrackingHistoryModel.fromJson));
  expect(steps.map(({ desc }) => desc)).toEqual(["sorted", "arrived at the hub", "accepted", "lost its date"]);
});
