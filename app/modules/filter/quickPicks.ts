import type { CityModel } from "../region/region.model";

/**
 * Cities to choose at a glance: those of Jakarta and Tangerang. Others that have been picked from the whole list take the
 * first places, and the last ones go.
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
