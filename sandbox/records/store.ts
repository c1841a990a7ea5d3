/*
 * Describes stores at three levels that build on each other. `storeSummary` holds the basic
 * fields, `storeJson` adds the region, couriers, opening hours and owner, and `ownStoreJson`
 * reworks that result for the seller. Since later keys replace earlier ones, the order of the
 * spreads decides which value is sent.
 */
import { cityLabel, villagesOf } from "../world/regions";
import type { Store } from "../world/stores";
import { timeText } from "../world/time";
import type { World } from "../world/world";
import { chosenServicesJson, courierCodes, couriersJson } from "./courier";
import { publicUserJson } from "./publicUser";

/** A store as buyers see it. */
export function storeJson(world: World, store: Store) {
  const { owner, city, district } = store;
  const total = [...world.products.values()].filter((product) => product.store === store).length;
  return {
    ...storeSummary(store),
    is_online: Number(store.isOnline),
    last_online_at: timeText(store.lastOnlineAt),
    region_id: city.province.id,
    region_name: city.province.name,
    city_id: city.id,
    province_id: city.province.id,
    province_name: city.province.name,
    rate: store.rating,
    total_rate: store.reviews,
    total_rating: store.rating,
    total_review: store.reviews,
    total_product: total,
    region_district: {
      id: district.id,
      province_id: city.province.id,
      province_name: city.province.name,
      city_id: city.id,
      city_name: cityLabel(city),
      type: "Kecamatan",
      name: district.name,
      postal_code: city.postalCode,
    },
    latlongitude: store.pin ?? null,
    courier: courierCodes(store),
    courier_service: chosenServicesJson(store),
    operational_time: hoursJson(store),
    user: publicUserJson(owner),
  };
}

/** A store as its own seller sees and edits it. */
export function ownStoreJson(world: World, store: Store) {
  // Takes out two fields: `courier_service` is dropped, and the district is kept aside to fill the
  // region fields below.
  const { courier_service: _, region_district: district, ...shown } = storeJson(world, store);
  const villages = villagesOf(store.district);
  // An unset or unknown village falls back to the first of the district. If the district has none,
  // the village fields and `postal_code` are undefined.
  const village = villages.find(({ id }) => id === store.villageId) ?? villages[0];
  // `nowhere` must come after the address fields, because its nulls replace them while the store
  // still awaits an address. In any other case the spread adds nothing.
  return {
    ...shown,
    // `region_id` and `region_name` mean the district here, but the province in `storeJson`
    region_id: district.id,
    region_name: district.name,
    village_id: village?.id,
    village_name: village?.name,
    postal_code: village?.postal_code,
    ...(store.awaits === "address" && nowhere),
    courier: couriersJson(store),
  };
}

/**
 * Only the keys listed here are blanked, so a new address field in `storeJson` needs an entry too
 * if it should be hidden until the address is set.
 */
const nowhere = {
  address: null,
  postal_code: null,
  region_code: null,
  province_id: null,
  province_name: null,
  city_id: null,
  city_name: null,
  region_id: null,
  region_name: null,
  village_id: null,
  village_name: null,
};

/**
 * A store's `hours` are matched to these names by position, so index 0 must be Monday in both.
 */
export const days = ["monday", "tuesday", "wednesday", "thursday", "friday", "saturday", "sunday"];
const hoursJson = ({ hours }: Store) =>
  hours.map(({ isOpen, isAlwaysOpen, opensAt, closesAt }, index) => ({
    day: days[index],
    start_time: opensAt,
    end_time: closesAt,
    status: Number(isOpen),
    is_always_open: Number(isAlwaysOpen),
  }));

/** The short form of a store, which other records contain. */
export function storeSummary(store: Store) {
  // The store's phone falls back to its owner's, and `is_verified` depends on the owner's phone
  // alone. `status` is 0 as long as the store awaits anything.
  return {
    id: store.id,
    user_id: store.owner.id,
    name: store.name,
    email: store.owner.email,
    address: store.street,
    phone: store.phone ?? store.owner.phone ?? null,
    profile_picture_path: store.picture,
    region_code: store.district.id,
    postal_code: store.city.postalCode,
    description: store.description,
    is_verified: Number(!store.owner.hasUnverifiedPhone),
    city_name: cityLabel(store.city),
    status: Number(!store.awaits),
    is_certified: Number(store.isCertified),
    is_vl_store: Number(store.isOwn),
    created_at: timeText(store.openedAt),
    updated_at: timeText(store.openedAt),
  };
}
