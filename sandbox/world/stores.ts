import type { Dice } from "./dice";
import { type City, cities, type District, districtsOf } from "./regions";
import { DAY, MINUTE } from "./time";
import type { User } from "./users";

/** The ways in which a store can send its goods. */
export const deliveryTypes = ["economic", "nextday", "instant", "sameday", "cargo"] as const;
export type DeliveryType = (typeof deliveryTypes)[number];

export interface Store {
  id: number;
  owner: User;
  name: string;
  description: string;
  city: City;
  district: District;
  street: string;
  /** The village in the district. Missing if the seller hasn't chosen one: the first village counts then. */
  villageId?: number;
  /** "latitude,longitude" */
  pin?: string;
  /** The store's own phone number. If it is missing, the owner's number is used. */
  phone?: string;
  picture: string;
  isCertified: boolean;
  /** The store belongs to the marketplace. */
  isOwn: boolean;
  deliveries: DeliveryType[];
  /** The codes of courier services that the store doesn't use, even if their type is in `deliveries`. */
  unusedServices?: readonly string[];
  /** What a new seller still has to set up before they can sell. */
  awaits?: "address" | "couriers";
  isOnline: boolean;
  lastOnlineAt: number;
  openedAt: number;
  rating: number;
  reviews: number;
  /** The opening hours of each weekday, beginning with Monday. */
  hours: OpeningHours[];
}

interface OpeningHours {
  isOpen: boolean;
  isAlwaysOpen: boolean;
  /** Such as "08:00:00". */
  opensAt: string;
  closesAt: string;
}

const kinds = ["Gudang", "Toko", "Pojok", "Markas", "Rumah", "Lapak", "Istana", "Bengkel", "Galeri", "Warung"];
const goods = ["Koleksi", "Gamer", "Kartu", "Figur", "Konsol", "Gadget", "Hobi", "Retro", "Mainan", "Pixel"];
const busyCities = "Jakarta Selatan,Jakarta Barat,Jakarta Pusat,Bandung,Surabaya,Tangerang Selatan,Yogyakarta".split(
  ",",
);

export function createStores(dice: Dice, users: ReadonlyMap<number, User>, now: number): Map<number, Store> {
  const stores = new Map<number, Store>();
  const busy = [...cities.values()].filter(({ name, type }) => type === "Kota" && busyCities.includes(name));
  const names = dice.shuffle(kinds.flatMap((kind) => goods.map((ware) => `${kind} ${ware}`)));

  // The demo buyer and the new member have no store.
  for (const owner of [...users.values()].filter(({ id }) => id === 2 || id > 3).slice(0, 60)) {
    const id = stores.size + 1;
    const isOwn = id === 60;
    const isCertified = !isOwn && id % 5 === 4;
    // certified stores and the marketplace's own store have names of their own
    const name = isOwn ? "Velunda Official" : (isCertified && names[id]) || owner.name;
    const city = dice.chance(0.6) || id <= 2 ? dice.pick(busy) : dice.pick([...cities.values()]);
    stores.set(id, {
      id,
      owner,
      name,
      description: `${name} di ${city.name}, untuk gamer dan kolektor se-Indonesia. Pesanan sebelum pukul 15.00 dikirim hari itu juga.`,
      city,
      district: dice.pick(districtsOf(city)),
      street: `Jl. ${dice.pick(["Melati", "Kenanga", "Merdeka", "Pahlawan", "Cendrawasih"])} No. ${dice.between(1, 120)}, RT 03/RW 05`,
      picture: `/toko/${encodeURIComponent(name)}.svg`,
      isCertified,
      isOwn,
      deliveries: deliveryTypes.filter((type) => type === "economic" || dice.chance(0.45)),
      isOnline: dice.chance(0.4),
      lastOnlineAt: now - dice.between(6, 4_000) * MINUTE,
      openedAt: now - dice.between(60, 1_200) * DAY,
      rating: id % 13 === 0 ? 0 : dice.between(38, 50) / 10,
      reviews: id % 13 === 0 ? 0 : dice.between(3, 1_800),
      hours: weekOf(id),
    });
  }
  return stores;
}

/** Returns a store's opening hours. Most stores are closed on Sundays, and some never close. */
export function weekOf(id: number, closedOn = 6): OpeningHours[] {
  const isAlwaysOpen = id % 7 === 0;
  return Array.from({ length: 7 }, (_, day) => ({
    isOpen: isAlwaysOpen || day !== closedOn,
    isAlwaysOpen,
    opensAt: id % 2 ? "08:00:00" : "09:30:00",
    closesAt: day === 5 ? "15:00:00" : "20:00:00",
  }));
}

/** Opens a new store, which can't sell yet. Its city is a placeholder until the seller has entered an address. */
export function openStore(stores: Map<number, Store>, owner: User, phone: string): Store {
  const id = Math.max(...stores.keys()) + 1;
  const [city] = cities.values();
  if (!city) throw new Error("a country without cities");
  const store: Store = {
    id,
    owner,
    phone,
    city,
    district: districtsOf(city)[0]!,
    street: "",
    name: owner.name,
    description: "",
    picture: `/toko/${encodeURIComponent(owner.name)}.svg`,
    isCertified: false,
    isOwn: false,
    deliveries: [],
    awaits: "address",
    isOnline: true,
    lastOnlineAt: Date.now(),
    openedAt: Date.now(),
    rating: 0,
    reviews: 0,
    hours: weekOf(id),
  };
  stores.set(id, store);
  return store;
}
