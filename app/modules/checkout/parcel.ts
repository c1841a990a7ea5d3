import { isRefusal } from "@/core/api";
import { failed, isLoading, type Loaded, there, valueIn, waiting, withRenewal } from "@/core/loaded";
import type { Amount } from "@/core/money";
import { type RecordOf, record, value } from "@/core/record";
import { groupStoreServices, offersOfKind } from "./groupedServices";
import type { ShippingDeliveryServiceModel, ShippingInsuranceModel } from "./shipping.model";

/** The parcel from one store, with the offers of the couriers and the buyer's choices. */
export const Parcel = record("Parcel", {
  /** Whether the goods are only sent with insurance. `needsWoodPacking` says the same of a wooden crate. */
  needsInsurance: value(false),
  needsWoodPacking: value(false),
  /** Null until the offers for the current goods and address are requested. */
  offers: value<Loaded<Offers> | null>(null),
  /** The price of the insurance for each courier. */
  insurances: value<Loaded<readonly ShippingInsuranceModel[]>>(waiting),
  /** The price of the goods for which `insurances` were requested. */
  insuredPrice: value<Amount>(null),
  /** The kind of service. The buyer chooses it before the courier. */
  serviceType: value<string | null>(null),
  courier: value<ShippingDeliveryServiceModel | null>(null),
  isInsurance: value(false),
  /** Whether the buyer has switched the insurance on or off. If so, a courier's default no longer changes it. */
  isInsuranceChosen: value(false),
  isWoodPacking: value(false),
});
export type Parcel = RecordOf<typeof Parcel>;
type Offers = readonly ShippingDeliveryServiceModel[];

/** Creates a parcel without any choices, except for the insurance and the wooden crate that its goods require. */
export function newParcel(needs: { insurance: boolean; woodPacking: boolean }): Parcel {
  return Parcel({
    needsInsurance: needs.insurance,
    isInsurance: needs.insurance,
    needsWoodPacking: needs.woodPacking,
    isWoodPacking: needs.woodPacking,
  });
}

/**
 * Updates a parcel whose goods have changed. Insurance and wooden crate stay on if they were on, but the courier has to
 * be chosen again.
 */
export function withNeeds(parcel: Parcel, needs: Parameters<typeof newParcel>[0]): Parcel {
  const { isInsurance, isInsuranceChosen, isWoodPacking } = parcel;
  return newParcel(needs).copyWith({
    isInsurance: isInsurance || needs.insurance,
    isInsuranceChosen,
    isWoodPacking: isWoodPacking || needs.woodPacking,
  });
}

/** Removes the chosen courier and kind of service, for example because the goods or the address have changed. */
export const withoutCourier = (parcel: Parcel, offers: Parcel["offers"] = null): Parcel =>
  parcel.copyWith({ offers, serviceType: null, courier: null });

/** Marks the offers as being loaded again. The buyer still sees the earlier offers, and the chosen courier. */
export const withRenewedOffers = (parcel: Parcel): Parcel =>
  parcel.copyWith({ offers: withRenewal(parcel.offers, waiting) });

/** Marks the offers as not loaded. Earlier offers stay, unless the server has refused to send new ones. */
export const withFailedOffers = (parcel: Parcel, error: unknown): Parcel =>
  parcel.copyWith({ offers: isRefusal(error) ? failed(error) : withRenewal(parcel.offers, failed(error)) });

/** Sets new offers. The chosen courier stays if it is still available. */
export const withOffers = (parcel: Parcel, offers: Offers): Parcel =>
  withPresentCourier(parcel.copyWith({ offers: there(offers) }));

/** Updates the chosen courier from the parcel's offers. Removes the courier if it is no longer available. */
function withPresentCourier(parcel: Parcel): Parcel {
  const courier = valueIn(parcel.offers)?.find((offer) => offer.code === parcel.courier?.code && isOpen(offer));
  return courier ? parcel.copyWith({ courier }) : withoutCourier(parcel, parcel.offers);
}

/**
 * Sets new offers for a store's part of the cart. If the buyer has to choose the courier, the insurance is on by default
 * if the goods need it, or if `isInsurance` is 1 for the first available courier of the first available kind of service.
 */
export function withStoreOffers(parcel: Parcel, offers: Offers): Parcel {
  const next = withOffers(parcel, offers);
  if (next.courier || parcel.isInsuranceChosen) return next;
  const first = groupStoreServices(offers).find(({ isDisabled }) => !isDisabled);
  const usual = first && offersOfKind(offers, first.serviceType).find(isOpen);
  return next.copyWith({ isInsurance: parcel.needsInsurance || usual?.isInsurance === 1 });
}

/** The choices that need no request to the server. */
export type ParcelChoice = Partial<Pick<Parcel, "serviceType" | "courier" | "isInsurance">>;

/** Applies a choice. Another kind of service removes the courier, who was chosen for the previous kind. */
export function withChoice(parcel: Parcel, choice: ParcelChoice): Parcel {
  const isOtherKind = choice.serviceType !== undefined && choice.serviceType !== parcel.serviceType;
  const isInsuranceChosen = parcel.isInsuranceChosen || choice.isInsurance !== undefined;
  const next = parcel.copyWith({ ...(isOtherKind && { courier: null }), ...choice, isInsuranceChosen });
  // a reload may have changed or removed the offers while the buyer was choosing
  return choice.courier ? withPresentCourier(next) : next;
}

/** Returns the price of the parcel's insurance. Null while it is unknown. */
export function insuranceFeeOf({ isInsurance, courier, insurances }: Parcel): Amount {
  if (!isInsurance || !courier) return 0;
  const company = courier.code.split(":")[0]?.toLowerCase();
  // if there are several entries for a courier, the last one counts
  const isFrom = ({ code }: ShippingInsuranceModel) => code.toLowerCase() === company;
  if (insurances.status !== "there") return null;
  const insurance = insurances.value.findLast(isFrom);
  return insurance ? insurance.insuranceFee : 0;
}

/** Returns the insurance fees that stay visible during a reload: those that were requested for the same price. */
export const insurancesFor = ({ insurances, insuredPrice }: Parcel, price: Amount) =>
  insuredPrice === price ? insurances : null;

/** Whether the price is unknown or may still change, because couriers or insurance are loading. */
export const isPending = ({ offers, isInsurance, courier, insurances }: Parcel) =>
  isLoading(offers) || (isInsurance && courier !== null && isLoading(insurances));

/** Whether the buyer has chosen a courier. If the server refuses to send offers, the choice doesn't count. */
export const hasCourier = ({ courier, offers }: Parcel) => courier !== null && offers?.status !== "failed";

/** Whether the offers are loaded, but no courier can be chosen. */
export const canNotBeSent = ({ offers }: Parcel) => valueIn(offers)?.some(isOpen) === false;

export const isOpen = ({ isDisabled }: ShippingDeliveryServiceModel) => isDisabled !== 1;
