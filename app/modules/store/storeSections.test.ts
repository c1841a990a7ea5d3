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
])("shows the first tab's sections for the order %j as %j", (order, sections) => {
  expect(storeSections(order)).toEqual(sections);
});
