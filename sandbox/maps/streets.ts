import { Dice, seedOf } from "../world/dice";

/**
 * An endless town. Its ways form a grid that is bent everywhere, so that nothing looks quite straight. Every fourth way
 * is a street, every fourth street a larger road, and so on: at every zoom level, the map shows some of them.
 */

/** A position, for example on the flat map in pixels at the closest zoom, or on the grid in numbers of ways. */
export type Point = readonly [x: number, y: number];
export const closestZoom = 19;
/** The distance between two ways, in pixels at the closest zoom. */
export const wayDistance = 240;

export interface Way {
  /** Whether the way runs from north to south. The others run from west to east. */
  isUpright: boolean;
  number: number;
}

/** The size of a way: 0 for a lane, 1 for a street, and so on. */
export function rankOf({ number }: Way): number {
  let rank = 0;
  for (let rest = number; rest !== 0 && rest % 4 === 0; rest /= 4) rank++;
  return rank;
}

export function nameOf(way: Way): string {
  const dice = new Dice(seedOf(`${way.isUpright} ${way.number}`));
  const rank = rankOf(way);
  return `${rank ? "Jl." : "Gang"} ${dice.pick(rank > 1 ? heroes : flowers)}`;
}

/** Returns the way nearest to a point of the map, and how far along the way the point lies. */
export function nearestWay(point: Point): Way & { along: number } {
  const [across, down] = toGrid(point);
  const isUpright = Math.abs(across - Math.round(across)) < Math.abs(down - Math.round(down));
  return { isUpright, number: Math.round(isUpright ? across : down), along: isUpright ? down : across };
}

export function toMap([across, down]: Point): Point {
  const [x, y] = [across * wayDistance, down * wayDistance];
  return [x + bend(y), y + bend(x + 4000)];
}

/** How far a way is bent aside at this point: small bends on top of larger ones. */
function bend(along: number): number {
  let aside = 0;
  for (let size = 1; size < 5000; size *= 5) aside += 55 * size * Math.sin(along / (900 * size) + size);
  return aside;
}

/** Reverses `toMap` step by step. This works because the bends are gentle: each correction comes closer. */
export function toGrid([x, y]: Point): Point {
  let [across, down]: Point = [x / wayDistance, y / wayDistance];
  for (let times = 0; times < 12; times++) {
    const [nearX, nearY] = toMap([across, down]);
    across += (x - nearX) / wayDistance;
    down += (y - nearY) / wayDistance;
  }
  return [across, down];
}

/** Converts a position to the Mercator projection that web maps use. */
export function onMap(latitude: number, longitude: number): Point {
  const size = 256 * 2 ** closestZoom;
  const sine = Math.sin((latitude * Math.PI) / 180);
  return [(longitude / 360 + 0.5) * size, (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * size];
}

const flowers = "Melati Mawar Kenanga Cempaka Anggrek Flamboyan Dahlia Kamboja Seruni Teratai".split(" ");
const heroes = "Merdeka Diponegoro Sudirman Kartini Pahlawan Pattimura Veteran Thamrin Juanda Supratman".split(" ");
