import { Dice, seedOf } from "../world/dice";
import { cities, places } from "./places";
import { closestZoom, nameOf, onMap, type Point, rankOf, toGrid, toMap, type Way, wayDistance } from "./streets";

const size = 256;

/**
 * Draws one square tile of the map, including everything that reaches into it from outside, so that neighbouring tiles
 * fit together.
 */
export function drawTile(zoom: number, column: number, row: number): string {
  const pixel = 2 ** (closestZoom - zoom);
  const onTile = ([x, y]: Point): Point => [x / pixel - column * size, y / pixel - row * size];
  const at: At = (across, down) => onTile(toMap([across, down]));

  // leave out the smaller ways where the gaps between them would be too narrow
  let step = 1;
  while ((step * wayDistance) / pixel < 44) step *= 4;
  // when zoomed far out, roads are thin and have no names
  const room = ((step * wayDistance) / pixel) * (step > 16 ? 0.05 : 1);
  const { columns, rows } = waysAround([column, row], pixel, step);
  const crossings = columns.flatMap((across) => rows.map((down): Point => [across, down]));
  const ways = [
    ...columns.map((number) => ({ isUpright: true, number, path: pathOf(rows.map((down) => at(number, down))) })),
    ...rows.map((number) => ({ isUpright: false, number, path: pathOf(columns.map((across) => at(across, number))) })),
  ].sort((one, other) => rankOf(one) - rankOf(other));

  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}">
<rect width="${size}" height="${size}" fill="#f2efe9"/>
${step > 4 ? "" : crossings.map((corner) => drawBlock(corner, step, at)).join("")}
<g fill="none" stroke-linejoin="round">
${ways.map((way) => `<path d="${way.path}" stroke="${lookOf(way).edge}" stroke-width="${widthOf(way, room) + 2}"/>`).join("")}
${ways.map((way) => `<path d="${way.path}" stroke="${lookOf(way).fill}" stroke-width="${widthOf(way, room)}"/>`).join("")}
</g>
<g font-family="Helvetica, Arial, sans-serif" font-size="11" text-anchor="middle" fill="#5c5a55" stroke="#fff" stroke-width="3" paint-order="stroke">
${crossings.map((crossing) => nameWays(crossing, step, room, at)).join("")}
${(zoom < 15 ? cities : places).map(({ name, latitude, longitude }) => nameSpot(name, onTile(onMap(latitude, longitude)))).join("")}
</g>
</svg>`;
}

/** Converts a position on the grid to a position on the tile. */
type At = (across: number, down: number) => Point;

/** Returns the ways that are visible on a tile, and some beyond its edges for the houses and names beside them. */
function waysAround([column, row]: Point, pixel: number, step: number) {
  const corners = [-0.7, 1.7].flatMap((x) =>
    [-0.7, 1.7].map((y) => toGrid([(column + x) * size * pixel, (row + y) * size * pixel])),
  );
  const between = (ends: number[]) => {
    const first = Math.floor(Math.min(...ends) / step);
    const last = Math.ceil(Math.max(...ends) / step);
    return Array.from({ length: last - first + 1 }, (_, index) => (first + index) * step);
  };
  return { columns: between(corners.map(([across]) => across)), rows: between(corners.map(([, down]) => down)) };
}

const looks = [
  { width: 4, fill: "#fff", edge: "#ddd8cd" },
  { width: 7, fill: "#fff", edge: "#d3cdc0" },
  { width: 10, fill: "#fdf0cb", edge: "#e3c887" },
  { width: 12, fill: "#fbdc93", edge: "#dfae55" },
] as const;
const lookOf = (way: Way) => looks[rankOf(way)] ?? looks[3];
const widthOf = (way: Way, room: number) => Math.round(lookOf(way).width * Math.sqrt(room / 60));

/** Draws the area between the ways: a piece of a park or, at the closest zooms, houses. */
function drawBlock([across, down]: Point, step: number, at: At): string {
  const area = (left: number, top: number, right: number, bottom: number, fill: string) => {
    const corners = [at(left, top), at(right, top), at(right, bottom), at(left, bottom)];
    return `<path d="${pathOf(corners)}Z" fill="${fill}"/>`;
  };
  const quarter = `${Math.floor(across / 4)} ${Math.floor(down / 4)}`;
  if (new Dice(seedOf(quarter)).chance(0.07)) return area(across, down, across + step, down + step, "#d2e6c6");
  if (step > 1) return "";
  const dice = new Dice(seedOf(`${across} ${down}`));
  return [0.1, 0.37, 0.64]
    .flatMap((left) => [
      area(across + left, down + 0.1, across + left + 0.23, down + dice.between(30, 46) / 100, "#e4ded2"),
      area(across + left, down + dice.between(54, 70) / 100, across + left + 0.23, down + 0.9, "#e4ded2"),
    ])
    .join("");
}

/** Writes the names of the ways at some crossings, each along its own way. */
function nameWays([across, down]: Point, step: number, room: number, at: At): string {
  const isTurn = (number: number) => Math.abs(number / step) % 4 === 2;
  const names = [
    { way: { isUpright: true, number: across }, isShown: isTurn(down), end: at(across, down + step) },
    { way: { isUpright: false, number: down }, isShown: isTurn(across), end: at(across + step, down) },
  ];
  const [x, y] = at(across, down);
  return names
    .filter(({ way, isShown }) => isShown && widthOf(way, room) >= 7)
    .map(({ way, end: [endX, endY] }) => {
      const angle = (Math.atan2(endY - y, endX - x) * 180) / Math.PI;
      const readable = angle > 90 ? angle - 180 : angle;
      const middle = `${Math.round((x + endX) / 2)} ${Math.round((y + endY) / 2)}`;
      return `<text transform="translate(${middle}) rotate(${Math.round(readable)})" y="4">${nameOf(way)}</text>`;
    })
    .join("");
}

function nameSpot(name: string, [x, y]: Point): string {
  if (Math.min(x, y) < -size || Math.max(x, y) > 2 * size) return "";
  return `<g transform="translate(${Math.round(x)} ${Math.round(y)})"><circle r="5" fill="#3a70c5"/><text y="-9" font-size="12" font-weight="bold" fill="#33312d">${name}</text></g>`;
}

const pathOf = (points: readonly Point[]) => `M${points.map((point) => point.map(Math.round).join(" ")).join("L")}`;
