import { apiGet } from "@/core/api";
import { list } from "@/core/record";
import { CityModel } from "./region.model";

/** All cities and regencies of the country. */
export async function getCities(signal: AbortSignal): Promise<readonly CityModel[]> {
  return (await apiGet("/region/city", { signal })).data(list(CityModel, { required: true }));
}
