/*
 * Renders to static HTML, without a browser, and compares the exact markup.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { TaggedText } from "./TaggedText";

// Unescaped, "a.b" would also mark "axb", and "(" would be an invalid pattern.
test.each([
  ["Kartu Langka, kartu baru", "KARTU", "<b>Kartu</b> Langka, <b>kartu</b> baru"],
  ["Kartu (Langka)", "(", "Kartu <b>(</b>Langka)"],
  ["a.b axb", "a.b", "<b>a.b</b> axb"],
  ["Kartu", "", "Kartu"],
])("in '%s', marking '%s' gives '%s'", (text, tagged, markup) => {
  expect(renderToStaticMarkup(<TaggedText text={text} tagged={tagged} />)).toBe(markup);
});
