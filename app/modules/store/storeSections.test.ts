/*
 * Runs `storeSections` on an empty order, on two known names and on two unknown ones, and compares
 * the sections returned.
 */
import { expect, test } from "vitest";
import { storeSections } from "./storeSections";

test.each([
  [[], ["top-selling", "banner"]],
  [
    ["banner", "top-selling"],
    ["banner", "top-selling"],
  ],
  [
    ["x", "y"],
    ["banner", "top-selling"],
  ],
])("if the seller has sorted the sections as %j, the first tab shows %j", (order, sections) => {
  expect(storeSections(order)).toEqual(sections);
});
