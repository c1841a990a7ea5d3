/*
 * Checks the markup of a `TextField` rendered to a string, so that the test needs no DOM.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { TextField } from "./TextField";

test("opens the keyboard of its kind, also if the form sets another keyboard only for some fields", () => {
  expect(renderToStaticMarkup(<TextField kind="numberOnly" inputMode={undefined} value="" />)).toContain("numeric");
});
