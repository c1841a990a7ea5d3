/*
 * Checks the rule of three courier companies and the order in which chosen services are returned.
 */
import { expect, test } from "vitest";
import { Courier } from "@/modules/product/store.model";
import { chosenServices, courierProblem, inCourierOrder } from "./courierChoice";

const courier = (...services: [id: number, is_selected?: boolean][]) =>
  Courier.fromJson({ courier_service: services.map(([id, is_selected]) => ({ id, is_selected })) });
/**
 * Services 3, 1 and 2 share the first courier, so choosing all three counts as one company, while
 * 3, 5 and 4 make three. The last courier has no service list.
 */
const couriers = [courier([3, true], [1], [2]), courier([5]), courier([4, true]), Courier.fromJson({})];

test.each([
  [[3], "Pilih tiga."],
  [[3, 1, 2], "Pilih tiga. Baru 1 dari 3 perusahaan."],
  [[3, 5, 2], "Pilih tiga. Baru 2 dari 3 perusahaan."],
  [[3, 5, 4], undefined],
])("checks the choice of the services %j and returns %s", (ids, problem) => {
  expect(courierProblem(couriers, new Set(ids), "Pilih tiga.")).toBe(problem);
});

test("puts the chosen services in the order of the couriers, whatever the order of the taps", () => {
  expect(chosenServices(couriers)).toEqual([3, 4]);
  expect(inCourierOrder(couriers, new Set([4, 5, 2]))).toEqual([2, 5, 4]);
});
