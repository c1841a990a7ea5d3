import { anyText, int, type RecordOf, record, text } from "@/core/record";

export const ProvinceModel = record("ProvinceModel", {
  id: int({ required: true }),
  name: text({ required: true }),
});
export type ProvinceModel = RecordOf<typeof ProvinceModel>;

/** A city or a regency. */
export const CityModel = record("CityModel", {
  id: int(),
  provinceId: int(),
  provinceName: text(),
  type: text(),
  name: text(),
  postalCode: anyText({ or: "" }),
});
export type CityModel = RecordOf<typeof CityModel>;

export const DistrictModel = record("DistrictModel", {
  id: int({ required: true }),
  provinceId: int({ required: true }),
  provinceName: text({ or: "" }),
  cityId: int({ required: true }),
  cityName: text({ or: "" }),
  type: text({ or: "" }),
  name: text({ required: true }),
  postalCode: anyText({ or: "" }),
});
export type DistrictModel = RecordOf<typeof DistrictModel>;

export const VillageModel = record("VillageModel", {
  name: text(),
  id: int(),
  postalCode: anyText(),
});
export type VillageModel = RecordOf<typeof VillageModel>;

/** A village, with its district, city and province. */
export interface Region {
  readonly province: ProvinceModel;
  readonly city: CityModel;
  readonly district: DistrictModel;
  readonly village: VillageModel;
}

/** The levels that are already chosen, from the province downwards. */
export type KnownRegion = Partial<Omit<Region, "village">>;

/** Puts the type in front of the name, except for "Kota": the regency "Kab. Bandung" is not the city "Bandung". */
export function cityDisplayName({ type, name }: CityModel): string {
  const prefix = type?.toLowerCase().includes("kab") ? "Kab." : type;
  return [prefix !== "Kota" && prefix, name].filter(Boolean).join(" ");
}
