import { type Loaded, there, valueIn, waiting } from "@/core/loaded";
import type { Amount } from "@/core/money";
import { type RecordOf, record, value } from "@/core/record";
import { groupStoreServices, offersOfKind } from "./groupedServices";
import type { ShippingDeliveryServiceModell, ShippingInsuranceModel } from "./shipping.model";

/** What one store sends: who can carry it, and what the buyer has chosen. */
export const Parcel = record("Parcel", {
  /** Its goods only go out insured, or in a crate. */
  needsInsurance: value(false),
  needsWoodPacking: value(false),
  /** Null before anybody has asked. */
  offers: value<Loaded<Offers> | null>(null),
  /** What each courier takes for insuring it. */
  insurances: value<Loaded<readonly ShippingInsuranceModel[]>>(waiting),
  /** The kind of service, chosen before the courier. */
  serviceType: value<string | null>(null),
  courier: value<ShippingDeliveryServiceModell | null>(null),
  isInsurance: value(false),
  /** The buyer has switched it himself: no courier's usual way does that any more. */
  isInsuranceChosen: value(false),
  isWoodPacking: value(false),
});
export type Parcel = RecordOf<typeof Parcel>;
type Offers = readonly ShippingDeliveryServiceModell[];

/** Nothing is chosen for it but what its goods need. */
export function newParcel(needs: { insurance: boolean; woodPacking: boolean }): Parcel {
  return Parcel({
    needsInsurance: needs.insurance,
    isInsurance: needs.insurance,
    needsWoodPacking: needs.woodPacking,
    isWoodPacking: needs.woodPacking,
  });
}

/** Its goods have changed: what the buyer has switched on stays on, and who carries it is chosen anew. */
export function withNeeds(parcel: Parcel, needs: Parameters<typeof newParcel>[0]): Parcel {
  const { isInsurance, isInsuranceChosen, isWoodPacking } = parcel;
  return newParcel(needs).copyWith({
    isInsurance: isInsurance || needs.insurance,
    isInsuranceChosen,
    isWoodPacking: isWoodPacking || needs.woodPacking,
  });
}

/** What is sent, or where, has changed: the courier has to be chosen again. */
export const withoutCourier = (parcel: Parcel, offers: Parcel["offers"] = null): Parcel =>
  parcel.copyWith({ offers, serviceType: null, courier: null });

/** A choice made before stays as long as it is still offered. */
export function withOffers(parcel: Parcel, offers: Offers): Parcel {
  const courier = offers.find((offer) => offer.code === parcel.courier?.code && isOpen(offer));
  return courier ? parcel.copyWith({ offers: there(offers), courier }) : withoutCourier(parcel, there(offers));
}

/** The same for a store's part of the cart, which begins insured where its first kind of service takes nothing uninsured. */
export function withStoreOffers(parcel: Parcel, offers: Offers): Parcel {
  const first = groupStoreServices(offers).find(({ isDisabled }) => !isDisabled);
  const usual = first && offersOfKind(offers, first.serviceType).find(isOpen);
  const beginsInsured = !parcel.isInsuranceChosen && usual?.isInsurance === 1;
  return withOffers(parcel, offers).copyWith({ isInsurance: parcel.isInsurance || beginsInsured });
}

/** What the buyer chooses without asking the server. */
export type ParcelChoice = Partial<Pick<Parcel, "serviceType" | "courier" | "isInsurance">>;

/** A courier goes with the kind of service that he was chosen for. */
export function withChoice(parcel: Parcel, choice: ParcelChoice): Parcel {
  const isOtherKind = choice.serviceType !== undefined && choice.serviceType !== parcel.serviceType;
  const isInsuranceChosen = parcel.isInsuranceChosen || choice.isInsurance !== undefined;
  return parcel.copyWith({ ...(isOtherKind && { courier: null }), ...choice, isInsuranceChosen });
}

/** What insuring the parcel costs; null while that is not known. */
export function insuranceFeeOf({ isInsurance, courier, insurances }: Parcel): Amount {
  if (!isInsurance || !courier) return 0;
  const company = courier.code.split(":")[0]?.toLowerCase();
  // of several answers the last counts
  const isFrom = ({ code }: ShippingInsuranceModel) => code.toLowerCase() === company;
  if (insurances.status !== "there") return null;
  const insurance = insurances.value.findLast(isFrom);
  return insurance ? insurance.insuranceFee : 0;
}

/** Its price is not known yet: couriers or insurance are being asked for. */
export const isPending = (parcel: Parcel) =>
  parcel.offers?.status === "waiting" || (insuranceFeeOf(parcel) === null && parcel.insurances.status === "waiting");

/** The buyer has chosen who carries it. */
export const hasCourier = ({ courier, offers }: Parcel) => courier !== null && offers?.status !== "failed";

/** There is nobody to choose. */
export const canNotBeSent = ({ offers }: Parcel) => valueIn(offers)?.some(isOpen) === false;

export const isOpen = ({ isDisabled }: ShippingDeliveryServiceModell) => isDisabled !== 1;
