/*
 * Serves map tiles as SVG drawn for each request, and place searches as JSON from a fixed list,
 * behind a key that only the search checks.
 */
import { Hono } from "hono";
import type { SandboxSettings } from "../settings";
import { addressAt, findPlaces } from "./places";
import { drawTile } from "./tiles";

/** The external services that the app's maps use: one draws the map, the other finds places by name. */
export function maps({ placesKey }: SandboxSettings): Hono {
  const calls = new Hono();

  calls.get("/tiles/:zoom/:column/:row{\\d+\\.svg}", (c) => {
    const { zoom, column, row } = c.req.param();
    // `row` still ends in ".svg": `parseInt` reads "12.svg" as 12, where `Number` would give NaN.
    return c.body(drawTile(Number(zoom), Number(column), Number.parseInt(row, 10)), 200, {
      "Content-Type": "image/svg+xml; charset=utf-8",
      "Cache-Control": "public, max-age=86400",
    });
  });

  calls.get("/place/findplacefromtext/json", (c) => {
    const { input, inputtype, fields, language, key } = c.req.query();
    if (key !== placesKey) return c.json({ error: "Kunci salah" }, 403);
    // `fields` must match as a whole string, so the same names in another order get a 400.
    const isReadable = input && inputtype === "textquery" && fields === "formatted_address,name,geometry" && language;
    if (!isReadable) return c.json({ error: "Permintaan tidak lengkap" }, 400);
    // No match gives an empty list with status 200. The address is derived from the coordinates,
    // since places store no street.
    const candidates = findPlaces(input).map(({ name, latitude, longitude }) => {
      const { street, locality, country } = addressAt(latitude, longitude);
      return {
        name,
        formatted_address: `${street}, ${locality}, ${country}`,
        geometry: { location: { lat: latitude, lng: longitude } },
      };
    });
    return c.json({ candidates });
  });
  return calls;
}
