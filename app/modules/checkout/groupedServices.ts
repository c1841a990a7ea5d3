import { parseDateOrNow } from "@/core/clock";
import { arrivalsOf } from "./arrivalEstimate";
import type { ShippingDeliveryServiceModel } from "./shipping.model";

/** A kind of service, such as "reguler", with a summary of its couriers' offers. */
export interface ShippingGroupedServiceModel {
  readonly serviceType: string;
  readonly minPrice: number;
  /** 0 if no price is higher than `minPrice`. */
  readonly maxPrice: number;
  readonly lowEstimate: string;
  readonly highEstimate: string;
  /** Whether this kind of service can't be chosen. */
  readonly isDisabled: boolean;
  /** The reason why this kind of service is disabled. */
  readonly description: string;
}

/**
 * Returns the kinds of service for a store's part of the cart, in the server's order, including unknown kinds. Each has
 * the earliest and the latest arrival of all its couriers.
 */
export function groupStoreServices(
  offers: readonly ShippingDeliveryServiceModel[],
): readonly ShippingGroupedServiceModel[] {
  return [...byKind(offers).values()].map((ofKind) => {
    const arrivals = ofKind.map(({ est }) => arrivalsOf(est));
    const lowEstimate = arrivals.map(([earliest]) => earliest).reduce((a, b) => (isBefore(b, a) ? b : a));
    const highEstimate = arrivals.map(([, latest]) => latest).reduce((a, b) => (isBefore(a, b) ? b : a));
    return { ...summaryOf(ofKind), lowEstimate, highEstimate };
  });
}

/**
 * Returns the kinds of service for a single product, fastest first, without unknown kinds. Each has the arrival of its
 * first courier.
 */
export function groupProductServices(
  offers: readonly ShippingDeliveryServiceModel[],
): readonly ShippingGroupedServiceModel[] {
  const kinds = byKind(offers);
  return ["instant", "same day", "next day", "reguler", "kargo", "economic", "ekonomi"].flatMap((kind) => {
    const ofKind = kinds.get(kind);
    if (!ofKind) return [];
    const [lowEstimate, highEstimate] = arrivalsOf(ofKind[0].est);
    return { ...summaryOf(ofKind), lowEstimate, highEstimate };
  });
}

/** Returns the offers of one kind of service, from which the buyer chooses a courier. */
export const offersOfKind = (offers: readonly ShippingDeliveryServiceModel[], serviceType: string) =>
  offers.filter(({ service }) => service.toLowerCase() === serviceType.toLowerCase());

type OffersOfKind = [ShippingDeliveryServiceModel, ...ShippingDeliveryServiceModel[]];

function byKind(offers: readonly ShippingDeliveryServiceModel[]): ReadonlyMap<string, OffersOfKind> {
  const kinds = new Map<string, OffersOfKind>();
  for (const offer of offers) {
    const kind = offer.service.toLowerCase();
    const others = kinds.get(kind);
    if (others) others.push(offer);
    else kinds.set(kind, [offer]);
  }
  return kinds;
}

function summaryOf(offers: OffersOfKind) {
  const prices = offers.flatMap(({ price }) => price ?? []);
  const [lowest, highest] = prices.length ? [Math.min(...prices), Math.max(...prices)] : [0, 0];
  // a kind of service that is free, or whose prices are all unknown, can't be chosen
  const isDisabled = highest === 0 || offers.every((offer) => offer.isDisabled === 1);
  return {
    serviceType: offers[0].service,
    minPrice: lowest,
    maxPrice: highest === lowest ? 0 : highest,
    isDisabled,
    description: isDisabled ? (offers[0].description ?? "") : "",
  };
}

const isBefore = (a: string, b: string) => parseDateOrNow(a) < parseDateOrNow(b);
