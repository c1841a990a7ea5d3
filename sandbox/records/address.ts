/*
 * Flattens an address and its chain of district, city and province into one row for the app.
 */
import { cityLabel } from "../world/regions";
import type { Address } from "../world/world";

export function addressJson(address: Address) {
  const { id, user, district } = address;
  // The six fields for district, city and province depend on the district alone: without one
  // they're all null, with one they're all filled. A missing pin gives null and an `is_pin_point`
  // of 0.
  return {
    id,
    addressable_type: "user",
    addressable_id: user.id,
    address_name: address.street,
    address_alias: address.label,
    postal_code: address.postalCode,
    latlongitude: address.pin ?? null,
    receipient_as: address.recipient,
    receipient_phone: address.phone,
    province_id: district?.city.province.id ?? null,
    city_id: district?.city.id ?? null,
    district_id: district?.id ?? null,
    is_selected: Number(address.isPrimary),
    is_pin_point: Number(!!address.pin),
    notes: address.notes,
    created_at: address.createdAt,
    updated_at: address.createdAt,
    district_name: district?.name ?? null,
    city_name: district ? cityLabel(district.city) : null,
    province_name: district?.city.province.name ?? null,
  };
}
