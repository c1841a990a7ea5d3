/*
 * Checks the text that `CountBadge` shows, without a browser, by rendering it to a string.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { CountBadge } from "./CountBadge";

// 99 and 100 lie on both sides of the limit; 0 renders nothing at all.
test.each([
  [0, ""],
  [7, "7"],
  [99, "99"],
  [100, "99+"],
])("shows the count %d as '%s'", (count, text) => {
  // Removing the tags leaves only the visible text, so changes of style don't break the test.
  expect(renderToStaticMarkup(<CountBadge count={count} />).replace(/<[^>]+>/g, "")).toBe(text);
});
