/*
 * Checks the conversion between map and street grid directly, and the place search through the
 * route of a fresh sandbox.
 */
import { expect, test } from "vitest";
import { createSandbox } from "../app";
import { onMap, toGrid, toMap } from "./streets";

test("converts a position on the map to the grid of streets and back", () => {
  const [x, y] = onMap(-6.1754, 106.8272);
  const [backX, backY] = toMap(toGrid([x, y]));
  // `toGrid` only approaches the inverse of `toMap` in twelve corrections, hence a tolerance of
  // one pixel at the closest zoom.
  expect(Math.hypot(backX - x, backY - y)).toBeLessThan(1);
});

test("finds a place by words from its name and its city, and refuses requests without the right key", async () => {
  const search = (query: object) =>
    createSandbox().request(`/maps/place/findplacefromtext/json?${new URLSearchParams({ ...query })}`);
  const question = {
    input: "sate bandung",
    inputtype: "textquery",
    fields: "formatted_address,name,geometry",
    language: "id_ID",
  };
  const found = await search({ ...question, key: "kunci-tempat-sandbox" });
  // Only this place has both words: "sate" in its name, "bandung" in its city.
  expect((await found.json()).candidates).toMatchObject([
    { name: "Gedung Sate", formatted_address: expect.stringMatching(/, Bandung, Indonesia$/) },
  ]);
  expect((await search({ ...question, key: "" })).status).toBe(403);
});
