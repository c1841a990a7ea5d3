/*
 * Checks the zoom arithmetic with fixed numbers: zooming in and out around one point must cancel
 * out, and views beyond the limits must be corrected.
 */
import { expect, test } from "vitest";
import { keepInside, wholeView, zoomAround } from "./zoom";

test("keeps the touched point of a picture in place while zooming in and out", () => {
  const finger = { x: 40, y: -100 };
  const near = zoomAround(wholeView, finger, 3);
  // where the touched point of the picture is after zooming in
  expect({ x: near.x + 40 * 3, y: near.y - 100 * 3 }).toEqual(finger);
  expect(zoomAround(near, finger, 1)).toEqual(wholeView);
});

const frame = { width: 360, height: 720 };
/**
 * Fills the frame's height at scale 720 / 240 = 3, so 6 is the largest scale. At scale 4, (1440 -
 * 360) / 2 = 540 and (960 - 720) / 2 = 120 limit the position.
 */
const wide = { width: 360, height: 240 };
test.each([
  ["zoomed out too far", { x: 30, y: 30, scale: 0.5 }, wholeView],
  ["dragged out of the frame", { x: 900, y: 900, scale: 4 }, { x: 540, y: 120, scale: 4 }],
  [
    "dragged down although its whole height fits into the frame",
    { x: -20, y: 50, scale: 2 },
    { x: -20, y: 0, scale: 2 },
  ],
  ["zoomed in too far", { x: 0, y: 0, scale: 20 }, { x: 0, y: 0, scale: 6 }],
])("corrects the view of a picture that is %s", (_, view, expected) => {
  expect(keepInside(view, frame, wide)).toEqual(expected);
});
