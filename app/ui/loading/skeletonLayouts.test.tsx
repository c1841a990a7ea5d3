import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { layouts } from "./skeletonLayouts";

test.each(Object.entries(layouts))("animates the skeleton '%s', so that the app doesn't look frozen", (_, draw) => {
  expect(renderToStaticMarkup(draw({ height: 70, heights: [70] }))).toContain("gleam");
});
