import type { CityModel } from "@/modules/region/region.model";

/**
 * Returns the cities that the filter sheet offers as chips: those of Jakarta and Tangerang. Other cities that the user
 * has picked from the whole list come first, and replace as many chips at the end.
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
