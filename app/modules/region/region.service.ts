import { apiGet } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { type Codec, list } from "@/core/record";
import { CityModel, DistrictModel, ProvinceModel, VillageModel } from "./region.model";

export const getProvinces = (signal: AbortSignal) => regions(ProvinceModel, "province", {}, signal);

/** The cities and regencies of a province, or of the whole country. */
export const getCities = (signal: AbortSignal, provinceId?: number) =>
  regions(CityModel, "city", { province_id: provinceId }, signal);

/** Returns no districts for a city without an id, because the request could not name the city. */
export const getDistricts = async (cityId: number | null, signal: AbortSignal) =>
  cityId === null ? [] : regions(DistrictModel, "district", { city_id: cityId }, signal);

export const getVillages = (districtId: number, signal: AbortSignal) =>
  regions(VillageModel, "village", { district_id: districtId }, signal);

/** Loads the regions of a level that match the query. Guests may load them, too. */
async function regions<T>(
  kind: Codec<T>,
  level: string,
  query: Record<string, number | null | undefined>,
  signal: AbortSignal,
) {
  return (await apiGet(`/region/${level}`, { headers: publicHeaders, query, signal })).data(
    list(kind, { required: true }),
  );
}
