/*
 * Checks how couriers' offers are grouped into kinds of service, by the rules for a store's part
 * of a cart and by those for a single product. Both use the same offers, so the differences in
 * order, unknown kinds and arrival times come from the grouping alone.
 */
import { describe, expect, test } from "vitest";
import { groupProductServices, groupStoreServices, offersOfKind } from "./groupedServices";
import { ShippingDeliveryServiceModel } from "./shipping.model";

/**
 * The days "03-05" become an estimate from 3 May at 08:00 to 5 May at 20:00.
 */
const offer = (service: string, price: number, days: string, isDisabled = 0) => {
  const [from, to] = days.split("-");
  const est = `2024-05-${from} 08:00:00/2024-05-${to} 20:00:00`;
  const description = isDisabled ? `${service} penuh` : null;
  return ShippingDeliveryServiceModel({ service, price, est, isDisabled, description });
};
/**
 * "kargo" isn't marked as disabled, but its price of 0 has to disable it.
 */
const offers = [
  offer("reguler", 22_000, "03-05"),
  offer("Kilat", 60_000, "02-02"),
  offer("Reguler", 15_000, "04-07", 1),
  offer("instant", 90_000, "01-01", 1),
  offer("kargo", 0, "09-12"),
];

// "reguler" stays open because one of its two offers is, and its latest arrival comes from the
// disabled one.
test("groups a store's services by kind regardless of case, and keeps kinds that the app doesn't know", () => {
  expect(groupStoreServices(offers)).toEqual([
    {
      serviceType: "reguler",
      minPrice: 15_000,
      maxPrice: 22_000,
      lowEstimate: "2024-05-03 08:00:00",
      highEstimate: "2024-05-07 20:00:00",
      isDisabled: false,
      description: "",
    },
    expect.objectContaining({ serviceType: "Kilat", minPrice: 60_000, maxPrice: 0 }),
    expect.objectContaining({ serviceType: "instant", isDisabled: true, description: "instant penuh" }),
    expect.objectContaining({ serviceType: "kargo", isDisabled: true }),
  ]);
  expect(offersOfKind(offers, "REGULER").map(({ price }) => price)).toEqual([22_000, 15_000]);
});

describe("a product's services", () => {
  test("are sorted by speed, leave out unknown kinds, and show the arrival of the first courier", () => {
    const groups = groupProductServices(offers);
    expect(groups.map(({ serviceType }) => serviceType)).toEqual(["instant", "reguler", "kargo"]);
    // The first "reguler" offer ends on 5 May; the second, ending on 7 May, affects only the
    // prices.
    expect(groups[1]).toMatchObject({ minPrice: 15_000, maxPrice: 22_000, highEstimate: "2024-05-05 20:00:00" });
  });
});
