import { nameOf, nearestWay, onMap } from "./streets";

export interface Place {
  name: string;
  city: string;
  latitude: number;
  longitude: number;
}

/** The places that the map knows by name. */
export const places: readonly Place[] = `
Monumen Nasional, Jakarta Pusat, -6.1754, 106.8272
Stasiun Gambir, Jakarta Pusat, -6.1767, 106.8306
Bundaran HI, Jakarta Pusat, -6.195, 106.823
Kota Tua, Jakarta Barat, -6.1352, 106.8133
Pasar Blok M, Jakarta Selatan, -6.2443, 106.7983
Kebun Raya, Bogor, -6.5976, 106.7996
Stasiun Bandung, Bandung, -6.9147, 107.6025
Gedung Sate, Bandung, -6.9025, 107.6188
Simpang Lima, Semarang, -6.9904, 110.4229
Tugu Jogja, Yogyakarta, -7.7829, 110.3671
Malioboro, Yogyakarta, -7.7926, 110.3658
Tugu Pahlawan, Surabaya, -7.2458, 112.7378
Alun-Alun Malang, Malang, -7.9826, 112.6308
Lapangan Renon, Denpasar, -8.6718, 115.2339
Lapangan Merdeka, Medan, 3.5907, 98.6776
Jam Gadang, Bukittinggi, -0.3052, 100.3693
Jembatan Ampera, Palembang, -2.9917, 104.7635
Pantai Losari, Makassar, -5.1436, 119.4073`
  .trim()
  .split("\n")
  .map((line) => {
    const [name = "", city = "", latitude, longitude] = line.split(", ");
    return { name, city, latitude: Number(latitude), longitude: Number(longitude) };
  });

/** The cities, each at the position of its first place. */
export const cities = [
  ...new Map(places.toReversed().map((place) => [place.city, { ...place, name: place.city }])).values(),
];

/** Returns the places whose name and city together contain all these words. */
export function findPlaces(text: string): Place[] {
  const words = text.toLowerCase().split(/\s+/).filter(Boolean);
  return places.filter(({ name, city }) => words.every((word) => `${name} ${city}`.toLowerCase().includes(word)));
}

/** Returns the address at a position: on the nearest street, in the city of the nearest place. */
export function addressAt(latitude: number, longitude: number) {
  const way = nearestWay(onMap(latitude, longitude));
  const distanceTo = (place: Place) => Math.hypot(place.latitude - latitude, place.longitude - longitude);
  const nearest = places.reduce((one, other) => (distanceTo(other) < distanceTo(one) ? other : one));
  const number = 1 + (Math.abs(Math.floor(way.along * 6)) % 200);
  return { street: `${nameOf(way)} No. ${number}`, locality: nearest.city, country: "Indonesia" };
}
