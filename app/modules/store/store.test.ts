/*
 * Checks the small functions behind a store's page, which turn records into labels, groups and
 * yes-or-no answers. The cases call them directly, without a server or a bloc, and tables list the
 * inputs where one field overrides another or is null.
 */
import { expect, test } from "vitest";
import { UserModel } from "../profile/profile.model";
import { isSeller } from "./ownStore";
import { CourierService, OperationalTime } from "./store.model";
import { couriersOf } from "./storeCouriers";
import { hoursLabel, isClosedOn } from "./storeHours";
import { storeSections } from "./storeSections";
import { storeTitle } from "./storeTitle";

const hours = { day: "monday", startTime: "08:00:00", endTime: "17:30:00", status: 1, isAlwaysOpen: 0 };

// The last case sets both fields: a closed day wins over being open all day.
test.each([
  [{}, "08:00 - 17:30 WIB"],
  [{ isAlwaysOpen: 1 }, "24 Jam"],
  [{ status: 0, isAlwaysOpen: 1 }, "Libur"],
])("shows the opening hours of a day with %o as %s", (changes, label) => {
  expect(hoursLabel(OperationalTime({ ...hours, ...changes }))).toBe(label);
});

test("uses the date in Jakarta to tell whether a store is closed today", () => {
  const closedOnMonday = [OperationalTime({ ...hours, status: 0 })];
  // 23:30 on Sunday in UTC is Monday morning in Jakarta
  expect(isClosedOn(closedOnMonday, new Date("2024-05-05T23:30:00Z"))).toBe(true);
  // 17:30 on Monday in UTC is 00:30 on Tuesday in Jakarta.
  expect(isClosedOn(closedOnMonday, new Date("2024-05-06T17:30:00Z"))).toBe(false);
  expect(isClosedOn(null, new Date())).toBe(false);
});

// The result follows the order in `courier`, not that of the services. "hilang" has no services
// and is left out.
test("groups the services by courier, whatever the case of the courier's code", () => {
  const service = (name: string, code: string) => CourierService.fromJson({ name, courier: { code, name: code } });
  const courierService = [service("Reguler", "LINTAS"), service("Instant", "gosend"), service("Kargo", "lintas")];
  const found = couriersOf({ courier: "gosend, hilang, lintas", courierService });
  expect(found.map(({ services }) => services.map(({ name }) => name))).toEqual([["Instant"], ["Reguler", "Kargo"]]);
  expect(couriersOf({ courier: null, courierService: null })).toEqual([]);
});

// An empty order and one with only unknown names give different results: the first starts with
// "top-selling", the second with "banner".
test.each([
  [[], ["top-selling", "banner"]],
  [
    ["banner", "top-selling"],
    ["banner", "top-selling"],
  ],
  [
    ["x", "y"],
    ["banner", "top-selling"],
  ],
])("shows the first tab's sections for the order %j as %j", (order, sections) => {
  expect(storeSections(order)).toEqual(sections);
});

// Either field is enough to make the member a seller.
test.each([
  [{ is_verified: 1, status: 0 }, "is", true],
  [{ is_verified: 0, status: 1 }, "is", true],
  [{ is_verified: 0, status: 0 }, "isn't", false],
  [null, "isn't", false],
])("a member with the store %j %s a seller", (store, _, isOne) =>
  expect(isSeller(UserModel.fromJson({ id: 1, store }))).toBe(isOne),
);

// With 0, only the first word of the name is left; a null name gives an empty title.
test.each([
  ["Toko Maju Jaya", 1, "Toko Maju Jaya"],
  ["Toko Maju Jaya", 0, "Toko"],
  ["Maju", null, "Maju"],
  [null, 0, ""],
])("shows the store %s with isCertified = %s as '%s'", (name, isCertified, title) => {
  expect(storeTitle({ name, isCertified })).toBe(title);
});
