import { int, type RecordOf, record, text } from "@/core/record";

/** A city or a regency. */
export const CityModel = record("CityModel", {
  id: int(),
  provinceId: int(),
  provinceName: text(),
  type: text(),
  name: text(),
  postalCode: text({ or: "" }),
});
export type CityModel = RecordOf<typeof CityModel>;

/** Regencies say so before their name: "Kab. Bandung" lies around "Bandung". */
export function cityLabel({ type, name }: CityModel): string {
  return type?.toLowerCase().includes("kabupaten") ? `Kab. ${name ?? ""}` : (name ?? "");
}
