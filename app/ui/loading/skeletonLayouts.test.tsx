/*
 * Draws each preset in `layouts` with the same options, among them the required `height` and
 * `heights`.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { layouts } from "./skeletonLayouts";

test.each(Object.entries(layouts))("puts an animated box into the skeleton '%s'", (_, draw) => {
  expect(renderToStaticMarkup(draw({ height: 70, heights: [70] }))).toContain("gleam");
});
