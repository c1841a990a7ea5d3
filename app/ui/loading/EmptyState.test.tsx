/*
 * Renders the default texts for an empty list to static markup and compares only their words.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test } from "vitest";
import { EmptyState } from "./EmptyState";

/**
 * Tags become spaces, so that the title and the message don't run together.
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
