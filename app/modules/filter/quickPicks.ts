import type { CityModel } from "@/modules/region/region.model";

/**
 * Returns the cities for the chips of the filter sheet, which shows the first six. These are the cities of Jakarta and
 * Tangerang. If the user has picked other cities, they come first, and as many cities are left out at the end.
 */
export function quickPicks(all: readonly CityModel[], picked: readonly number[]): readonly CityModel[] {
  const usual = all.filter(isDefaultCity);
  const others = picked.flatMap((id) => all.filter((city) => city.id === id && !isDefaultCity(city)));
  return [...others, ...usual].slice(0, usual.length);
}

function isDefaultCity({ provinceId, name }: CityModel): boolean {
  const isNamed = (part: string) => !!name?.toLowerCase().includes(part);
  return (provinceId === 6 && isNamed("jakarta")) || (provinceId === 3 && isNamed("tangerang"));
}
