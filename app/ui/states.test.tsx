/*
 * Renders components to static HTML, without a DOM, and compares the bare text or the exact
 * markup. Effects don't run here, so only the first render counts.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { CountBadge } from "./CountBadge";
import { EmptyState } from "./EmptyState";
import { layouts } from "./skeletonLayouts";
import { TaggedText } from "./TaggedText";

/**
 * Each tag becomes a space, so that neighbouring texts don't run together: "<p>a</p><p>b</p>"
 * gives "a b".
 */
const textOf = (markup: string) =>
  markup
    .replace(/<[^>]+>/g, " ")
    .replace(/\s+/g, " ")
    .trim();

test("names the missing items in the text for an empty list", () => {
  const markup = renderToStaticMarkup(<EmptyState noun="produk favorit" />);
  expect(textOf(markup)).toBe("Oops, Belum Ada Produk Favorit Kamu belum mempunyai produk favorit.");
});

test.each([
  [0, ""],
  [7, "7"],
  [99, "99"],
  [100, "99+"],
])("shows the count %d as '%s'", (count, text) => {
  expect(textOf(renderToStaticMarkup(<CountBadge count={count} />))).toBe(text);
});

// A match ignores case but keeps the text's own; "(" and "." stand for themselves, and an empty
// search marks nothing.
test.each([
  ["Kartu Langka, kartu baru", "KARTU", "<b>Kartu</b> Langka, <b>kartu</b> baru"],
  ["Kartu (Langka)", "(", "Kartu <b>(</b>Langka)"],
  ["a.b axb", "a.b", "<b>a.b</b> axb"],
  ["Kartu", "", "Kartu"],
])("marks in '%s' every occurrence of '%s'", (text, tagged, markup) => {
  expect(renderToStaticMarkup(<TaggedText text={text} tagged={tagged} />)).toBe(markup);
});

test.each(Object.entries(layouts))("animates the skeleton '%s', so that the app doesn't look frozen", (_, draw) => {
  expect(renderToStaticMarkup(draw({ height: 70, heights: [70] }))).toContain("gleam");
});
