import { cityLabel } from "../world/regions";
import type { DeliveryType, Store } from "../world/stores";
import { timeText } from "../world/time";
import type { World } from "../world/world";
import { publicUserJson } from "./publicUser";

/** A store as its page and its products need it. */
export function storeJson(world: World, store: Store) {
  const { id, owner, city, district } = store;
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
    courier_service: store.deliveries.map((type, index) => ({ id: id * 10 + index, ...services[type] })),
    user: publicUserJson(owner),
  };
}

/** The short form that other records carry. */
export function storeSummary(store: Store) {
  return {
    id: store.id,
    user_id: store.owner.id,
    name: store.name,
    email: store.owner.email,
    address: store.street,
    phone: store.owner.phone ?? null,
    profile_picture_path: store.picture,
    region_code: store.district.id,
    postal_code: store.city.postalCode,
    description: store.description,
    is_verified: 1,
    city_name: cityLabel(store.city),
    status: 1,
    is_certified: Number(store.isCertified),
    is_vl_store: Number(store.isOwn),
    created_at: timeText(store.openedAt),
    updated_at: timeText(store.openedAt),
  };
}

const services: Record<DeliveryType, { name: string; description: string }> = {
  economic: { name: "Reguler", description: "Tiba dalam 2-4 hari" },
  nextday: { name: "Next Day", description: "Tiba besok" },
  instant: { name: "Instant", description: "Tiba dalam 3 jam" },
  sameday: { name: "Same Day", description: "Tiba hari ini" },
  cargo: { name: "Kargo", description: "Untuk barang besar" },
};
