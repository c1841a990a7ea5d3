import { type Api, ok, Refusal } from "../api";
import { type City, cities, districtsOf, findDistrict, provinces, villagesOf } from "../world/regions";

export function regionRoutes(api: Api) {
  api.get("/region/province", () => ok(provinces));

  api.get("/region/city", (c) => {
    const province = Number(c.req.query("province_id"));
    return ok([...cities.values()].filter((city) => !province || city.province.id === province).map(cityJson));
  });

  api.get("/region/district", (c) => {
    const city = cities.get(Number(c.req.query("city_id")));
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

  api.get("/region/village", (c) => {
    const district = findDistrict(Number(c.req.query("district_id")));
    if (!district) throw new Refusal(404, "Kecamatan tidak ditemukan.");
    return ok(villagesOf(district));
  });
}

function cityJson({ id, province, type, name, postalCode }: City) {
  return { id, province_id: province.id, province_name: province.name, type, name, postal_code: postalCode };
}
