import { expect, test } from "vitest";
import { TrackingHistoryModel } from "@/modules/transaction/tracking.model";
import { newestFirst } from "./courierHistory";

test("shows the newest step first, and of two steps at the same time, the one that the courier wrote later", () => {
  const written = [
    { desc: "accepted", date: "2026-08-01 09:00:00" },
    { desc: "lost its date", date: null },
    { desc: "arrived at the hub", date: "2026-08-02 09:00:00" },
    { desc: "sorted", date: "2026-08-02 09:00:00" },
  ];
  const steps = newestFirst(written.map(TrackingHistoryModel.fromJson));
  expect(steps.map(({ desc }) => desc)).toEqual(["sorted", "arrived at the hub", "accepted", "lost its date"]);
});
