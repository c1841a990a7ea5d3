import type { CityModel } from "@/modules/region/region.model";

/**
 * Returns the cities of Jakarta and Tangerang. The filter sheet offers the first six as chips. Other cities that the
 * user has picked come first, and replace as many cities at the end.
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
