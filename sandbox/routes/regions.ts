/*
 * Serves the address lists level by level, from provinces through cities and districts to
 * villages, where the id chosen at one level selects the entries of the next. The routes only read
 * fixed region data and need no signed-in member.
 */
import { type Api, ok, Refusal } from "../api";
import { optional, whole } from "../contract";
import { type City, cities, districtsOf, findDistrict, provinces, villagesOf } from "../world/regions";

export function regionRoutes(api: Api) {
  api.get("/region/province", () => ok(provinces));

  // Without a province id, or with 0, all cities are returned.
  api.get("/region/city", { query: { province_id: optional(whole) } }, (_, { province_id: province }) =>
    ok([...cities.values()].filter((city) => !province || city.province.id === province).map(cityJson)),
  );

  api.get("/region/district", { query: { city_id: whole } }, (_, { city_id }) => {
    const city = cities.get(city_id);
    // An unknown city is refused instead of giving an empty list.
    if (!city) throw new Refusal(404, "Kota tidak ditemukan.");
    return ok(
      districtsOf(city).map(({ id, name }) => ({
        id,
        province_id: city.province.id,
        province_name: city.province.name,
        city_id: city.id,
        city_name: city.name,
        type: "Kecamatan",
        name,
        postal_code: city.postalCode,
      })),
    );
  });

  api.get("/region/village", { query: { district_id: whole } }, (_, { district_id }) => {
    const district = findDistrict(district_id);
    if (!district) throw new Refusal(404, "Kecamatan tidak ditemukan.");
    return ok(villagesOf(district));
  });
}

function cityJson({ id, province, type, name, postalCode }: City) {
  return { id, province_id: province.id, province_name: province.name, type, name, postal_code: postalCode };
}
