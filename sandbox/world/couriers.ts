import type { DeliveryType, Store } from "./stores";
import { DAY, HOUR } from "./time";
import type { Address } from "./world";

/** A courier service for a parcel, or the reason why it can't carry the parcel. */
export interface CourierOffer {
  /** The courier's code, a colon and the service's code. */
  code: string;
  name: string;
  /** The marketplace's name for this kind of service. */
  kind: string;
  price: number;
  arrives: [earliest: number, latest: number];
  /** The marketplace books this parcel service, and the number of the airway bill is created automatically. */
  isBooked?: true;
  /** Why the service can't be chosen. Missing if it can. */
  reason?: string;
}

interface Service {
  code: string;
  name: string;
  kind: string;
  /** The price of the first kilogram within the city. */
  price: number;
  /** The delivery time within the city, in hours. */
  hours: [from: number, to: number];
  /** The courier is a motorcycle or van that doesn't leave the city. */
  isLocal?: true;
  isBooked?: true;
}

const services: Record<DeliveryType, Service[]> = {
  economic: [
    { code: "lintas:reg", name: "Lintas Reguler", kind: "reguler", price: 9_000, hours: [24, 72] },
    { code: "sahabat:reg", name: "Sahabat Paket", kind: "reguler", price: 11_000, hours: [24, 48], isBooked: true },
    { code: "lintas:eco", name: "Lintas Hemat", kind: "ekonomi", price: 6_500, hours: [72, 144] },
  ],
  nextday: [{ code: "lintas:yes", name: "Lintas Besok Sampai", kind: "next day", price: 19_000, hours: [24, 24] }],
  sameday: [
    { code: "gosend:sameday", name: "GoSend Same Day", kind: "same day", price: 24_000, hours: [6, 9], isLocal: true },
  ],
  instant: [
    { code: "gosend:instant", name: "GoSend Instant", kind: "instant", price: 38_000, hours: [1, 3], isLocal: true },
  ],
  cargo: [
    { code: "nusantara:cargo", name: "Kargo Nusantara", kind: "kargo", price: 45_000, hours: [96, 216] },
    { code: "deliveree:van", name: "Deliveree Van", kind: "kargo", price: 140_000, hours: [4, 10], isLocal: true },
  ],
};

/** The courier companies. `code` is the first part of their services' codes. */
export const couriers = [
  { id: 1, code: "lintas", name: "Lintas" },
  { id: 2, code: "sahabat", name: "Sahabat Paket" },
  { id: 3, code: "gosend", name: "GoSend" },
  { id: 4, code: "nusantara", name: "Kargo Nusantara" },
  { id: 5, code: "deliveree", name: "Deliveree" },
];

/** The services from which sellers choose, with the courier and the kind of service. */
export const courierServices = Object.entries(services)
  .flatMap(([type, offered]) => offered.map((service) => ({ ...service, type: type as DeliveryType })))
  .map(({ code, kind, type, isBooked, isLocal }, index) => ({
    id: index + 1,
    code,
    courier: couriers.find((courier) => code.startsWith(courier.code))!,
    /** Such as "REG". */
    name: code.split(":")[1]!.toUpperCase(),
    /** The name of the service's kind for sellers. */
    kind: ({ ekonomi: "economic", kargo: "cargo" }[kind] ?? kind).replace(" ", ""),
    type,
    isBooked,
    isLocal,
  }));

export const usesService = ({ deliveries, unusedServices = [] }: Store, type: DeliveryType, code: string) =>
  deliveries.includes(type) && !unusedServices.includes(code);

/** All services, with their prices for one kilogram within the city. */
export const allCouriers = (sentAt: number): CourierOffer[] =>
  Object.values(services)
    .flat()
    .map(({ code, name, kind, price, hours, isBooked }) => {
      return { code, name, kind, price, isBooked, arrives: [sentAt + hours[0] * HOUR, sentAt + hours[1] * HOUR] };
    });

/** Returns the store's services for a parcel of this weight to the address, economic services first. */
export function courierOffers(store: Store, { district }: Address, grams: number, now: number): CourierOffer[] {
  if (!district) return [];
  const isNear = store.city === district.city;
  const distance = isNear ? 1 : store.city.province === district.city.province ? 1.5 : 2.5;
  const kilograms = Math.max(1, Math.ceil(grams / 1_000));
  return store.deliveries.flatMap((type) =>
    services[type]
      .filter(({ code }) => usesService(store, type, code))
      .map(({ code, name, kind, price, hours, isLocal, isBooked }) => ({
        code,
        name,
        kind,
        isBooked,
        price: Math.round((price * distance * (1 + (kilograms - 1) * 0.25)) / 500) * 500,
        arrives: [now + hours[0] * HOUR, now + hours[1] * HOUR + (isNear ? 0 : DAY)],
        reason: isLocal && !isNear ? "Alamat tujuan di luar jangkauan kurir." : undefined,
      })),
  );
}

const rates: Record<string, number> = {
  lintas: 0.002,
  sahabat: 0.0025,
  gosend: 0.005,
  nusantara: 0.004,
  deliveree: 0.005,
};

/** The fee of each courier for insuring goods of this price. */
export const insuranceFees = (price: number): Map<string, { rate: number; fee: number }> =>
  new Map(Object.entries(rates).map(([courier, rate]) => [courier, { rate, fee: Math.round(price * rate) + 1_000 }]));

/** The fee for packing one parcel in a wooden crate. */
export const woodPackingFee = 25_000;
