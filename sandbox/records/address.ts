import { cityLabel } from "../world/regions";
import type { Address } from "../world/world";

export function addressJson(address: Address) {
  const { id, user, district } = address;
  const { city } = district;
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
    province_id: city.province.id,
    city_id: city.id,
    district_id: district.id,
    is_selected: Number(address.isPrimary),
    is_pin_point: Number(!!address.pin),
    notes: address.notes,
    created_at: address.createdAt,
    updated_at: address.createdAt,
    district_name: district.name,
    city_name: cityLabel(city),
    province_name: city.province.name,
  };
}
