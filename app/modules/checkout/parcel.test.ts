/*
 * Passes parcels through the functions that set offers, choices and needs, and checks what is left
 * of the buyer's choice. No server or bloc takes part: each function returns a new parcel, so the
 * fixtures can be shared by the tests. The rows build on the order of calls in real use, such as
 * removing the courier before new offers arrive.
 */
import { expect, test } from "vitest";
import { there } from "@/core/loaded";
import { newParcel, type Parcel, withChoice, withNeeds, withOffers, withoutCourier, withStoreOffers } from "./parcel";
import { ShippingDeliveryServiceModel } from "./shipping.model";

const offer = (code: string, about = {}) => ShippingDeliveryServiceModel({ code, service: "reguler", ...about });
const [fast, cheap] = [offer("kilat:reg", { price: 20_000 }), offer("hemat:reg", { price: 9_000 })];
/**
 * Has the same code as `fast`, so only its insurance default tells them apart.
 */
const insured = fast.copyWith({ isInsurance: 1 });
/**
 * The chosen courier is the second offer, so a test can't pass just because the first one was
 * taken.
 */
const chosen = newParcel({ insurance: false, woodPacking: false }).copyWith({
  offers: there([fast, cheap]),
  serviceType: "reguler",
  courier: cheap,
  isInsurance: true,
});
/**
 * The price stands for the courier, as the fixtures differ in it. It is undefined once the courier
 * is null.
 */
const choiceIn = ({ serviceType, courier, isInsurance }: Parcel) => [serviceType, courier?.price, isInsurance];

test.each([
  ["keeps the chosen courier if newer offers still include it", [fast, cheap], ["reguler", 9_000, true]],
  ["keeps the chosen courier at its new price", [cheap.copyWith({ price: 12_000 })], ["reguler", 12_000, true]],
  [
    "removes the chosen courier if it is no longer available",
    [fast, cheap.copyWith({ isDisabled: 1 })],
    [null, undefined, true],
  ],
  ["removes the chosen courier if there are no offers", [], [null, undefined, true]],
  ["removes the chosen courier if only another courier is offered", [insured], [null, undefined, true]],
])("%s", (_, offers, choice) => {
  // The courier is looked up by its code and replaced by the newer offer, which is how 9,000
  // becomes 12,000. Removing it also clears the kind of service, but leaves the insurance on.
  expect(choiceIn(withOffers(chosen, offers))).toEqual(choice);
});

test("insures a parcel if the first available courier of the first available service kind has `isInsurance: 1`", () => {
  const parcel = newParcel({ insurance: false, woodPacking: false });
  // The disabled offer is skipped, so `cheap` decides, which has no insurance by default.
  expect(withStoreOffers(parcel, [insured.copyWith({ isDisabled: 1 }), cheap]).isInsurance).toBe(false);
  expect(withStoreOffers(parcel, [insured, cheap]).isInsurance).toBe(true);
  // the kind "reguler" stays first, although its first courier is not available
  const instant = insured.copyWith({ service: "instant" });
  // `cheap` keeps "reguler" available and is its first open courier, so the insured "instant"
  // offer isn't consulted. Without `cheap`, in the next line, "instant" becomes the first
  // available kind.
  expect(withStoreOffers(parcel, [fast.copyWith({ isDisabled: 1 }), instant, cheap]).isInsurance).toBe(false);
  expect(withStoreOffers(parcel, [fast.copyWith({ isDisabled: 1 }), instant]).isInsurance).toBe(true);
});

test("decides again about the insurance for a new address, unless the buyer has decided", () => {
  const insuredByDefault = withStoreOffers(newParcel({ insurance: false, woodPacking: false }), [insured]);
  const afterMove = (parcel: Parcel) => withStoreOffers(withoutCourier(parcel), [cheap]).isInsurance;
  expect(afterMove(insuredByDefault)).toBe(false);
  // Choosing the value that is already set still counts as a decision, so the default of `cheap`
  // no longer applies.
  expect(afterMove(withChoice(insuredByDefault, { isInsurance: true }))).toBe(true);
  // the same address: the chosen courier stays, and so does the insurance
  expect(withStoreOffers(chosen, [fast, cheap]).isInsurance).toBe(true);
});

test("keeps the insurance off after the buyer has switched it off, unless the goods require it", () => {
  const begun = withStoreOffers(newParcel({ insurance: false, woodPacking: false }), [insured]);
  const without = withChoice(begun, { isInsurance: false });
  // The decision outlives both the removal of the courier and, below, the new parcel that
  // `withNeeds` creates. Only a need of the goods overrides it.
  expect(withStoreOffers(withoutCourier(without), [insured]).isInsurance).toBe(false);
  expect(withNeeds(without, { insurance: false, woodPacking: false }).isInsurance).toBe(false);
  expect(withNeeds(without, { insurance: true, woodPacking: false }).isInsurance).toBe(true);
});

test("removes the courier if the kind of service changes, but not if the insurance is switched off", () => {
  expect(choiceIn(withChoice(chosen, { serviceType: "reguler" }))).toEqual(["reguler", 9_000, true]);
  expect(choiceIn(withChoice(chosen, { isInsurance: false }))).toEqual(["reguler", 9_000, false]);
  expect(choiceIn(withChoice(chosen, { serviceType: "instant" }))).toEqual(["instant", undefined, true]);
});

test.each<[string, Parcel["offers"], unknown[]]>([
  ["gets its new price", there([cheap.copyWith({ price: 12_000 })]), ["reguler", 12_000, true]],
  ["doesn't count if it is no longer available", there([fast]), [null, undefined, true]],
  ["doesn't count if the offers for the present goods and address are not loaded", null, [null, undefined, true]],
])("a courier that the buyer chooses from earlier offers %s", (_, offers, choice) => {
  // Stands for a reload that ended while the buyer was still looking at the earlier offers.
  // `withChoice` then looks up `cheap` in the renewed offers; if it isn't there, the kind of
  // service that came with the choice is cleared as well.
  const renewed = withoutCourier(chosen, offers);
  expect(choiceIn(withChoice(renewed, { serviceType: "reguler", courier: cheap }))).toEqual(choice);
});
