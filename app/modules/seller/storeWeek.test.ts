/*
 * Checks how opening hours are read, shown, joined into request fields and merged with a newer
 * state on the server. Most cases compare the output of weekFields, because the position of a
 * value in each field is what ties it to its day.
 */
import { expect, test } from "vitest";
import { OperationalTime, StoreSellerModel } from "@/modules/product/store.model";
import { boxesOf, correctedWeek, weekFields, weekOf } from "./storeWeek";

// The first two days have a start time that must not be shown: being closed or always open comes
// before the times.
test.each([
  [{ status: 0, is_always_open: 0, start_time: "08:00:00" }, ["Libur", "-"]],
  [{ status: 1, is_always_open: 1, start_time: "08:00:00" }, ["24 Jam", "-"]],
  [{ status: 1, start_time: "08:05:00", end_time: "17:30:00" }, ["08:05", "17:30"]],
  [{ status: 1, start_time: "", end_time: null }, ["Pilih Jam", "Pilih Menit"]],
])("shows a day with %j as %j", (json, boxes) => expect(boxesOf(OperationalTime.fromJson(json))).toEqual(boxes));

// An empty list is treated like a missing one. The days must run from Monday to Sunday.
test("starts with seven closed days for a store without opening hours", () => {
  const week = weekOf(StoreSellerModel.fromJson({ operational_time: [] }));
  expect(weekFields(week)).toMatchObject({
    day: expect.stringMatching(/^monday,.*,sunday$/),
    status: "0, 0, 0, 0, 0, 0, 0",
  });
});

test('joins the days with "," and all other values with ", "', () => {
  const times = { start_time: "08:00:00", end_time: "17:00:00" };
  // Sunday has no times and yields empty texts, so that all five fields keep three entries.
  const week = [
    { ...times, day: "monday", status: 1, is_always_open: 0 },
    { ...times, day: "saturday" }, // shown as open, and therefore saved as open
    { day: "sunday", status: 0 },
  ];
  expect(weekFields(week.map((json) => OperationalTime.fromJson(json)))).toEqual({
    day: "monday,saturday,sunday",
    start_time: "08:00:00, 08:00:00, ",
    end_time: "17:00:00, 17:00:00, ",
    status: "1, 1, 0",
    is_always_open: "0, 0, 0",
  });
});

test("applies only the days that were changed here to the current week on the server", () => {
  const week = (closed: string) =>
    ["monday", "tuesday", "sunday"].map((day) =>
      OperationalTime.fromJson({ day, status: closed.includes(day) ? 0 : 1 }),
    );
  const correction = { known: week("sunday"), formValues: week("sunday monday") };
  // Only Monday differs between the two form states, so its 0 is taken from the form. Tuesday's 0
  // and Sunday's 1 come from the server.
  expect(weekFields(correctedWeek(week("tuesday"), correction)).status).toBe("0, 0, 1");
});
