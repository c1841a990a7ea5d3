/*
 * Checks how couriersOf matches a store's courier codes with its services, and that null for both
 * gives an empty list.
 */
import { expect, test } from "vitest";
import { CourierService } from "@/modules/product/store.model";
import { couriersOf } from "./offeredCouriers";

test("groups the services by courier, also if a service has the courier's code in capital letters", () => {
  const service = (name: string, code: string) => CourierService.fromJson({ name, courier: { code, name: code } });
  const courierService = [service("Reguler", "LINTAS"), service("Instant", "gosend"), service("Kargo", "lintas")];
  // The result follows this list, not the services: gosend comes first, hilang has no service and
  // is dropped, and lintas also collects the service under LINTAS.
  const found = couriersOf({ courier: "gosend, hilang, lintas", courierService });
  expect(found.map(({ services }) => services.map(({ name }) => name))).toEqual([["Instant"], ["Reguler", "Kargo"]]);
  expect(couriersOf({ courier: null, courierService: null })).toEqual([]);
});
