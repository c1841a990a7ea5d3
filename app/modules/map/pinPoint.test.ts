/*
 * Checks the rules for a pin's coordinates, its text form, and whether it outlives a change of
 * district.
 */
import { expect, test } from "vitest";
import { pinAfterMove, pinPoint, readPinPoint, writePinPoint } from "./pinPoint";

// Latitudes stop at the poles, while longitudes turn: 190 gives (190 + 180) % 360 - 180 = -170,
// and 180 itself becomes -180.
test.each([
  [-6.2, 106.8, -6.2, 106.8],
  [95, 190, 90, -170],
  [-95, -190, -90, 170],
  [0, -180, 0, -180],
  [0, 180, 0, -180],
  [0, 900, 0, -180],
])("for the coordinates %d, %d, the pin is at %d, %d", (latitude, longitude, atLatitude, atLongitude) => {
  expect(pinPoint(latitude, longitude)).toEqual({ latitude: atLatitude, longitude: atLongitude });
});

test.each([
  ["-6.2,106.8", "-6.2,106.8"],
  [" -6.2 , 106 ", "-6.2,106.0"],
  ["0,0.0000001", "0.0,1e-7"],
])("reads the pin %s and writes it as %s", (text, kept) => {
  const pin = readPinPoint(text);
  expect(pin && writePinPoint(pin)).toBe(kept);
});

// `Number("")` is 0, so blank parts need their own check, or "," would be read as the position 0,
// 0.
test.each([null, "", ",", "-6.2", "-6.2,", "utara,timur", "Infinity,3"])("does not read %j as a pin", (text) => {
  expect(readPinPoint(text)).toBeNull();
});

test("keeps a pin that was set before any district was chosen, and deletes it when the district changes", () => {
  const pin = pinPoint(-6.2, 106.8);
  // `toBe` checks that the very same object comes back, not a copy.
  expect(pinAfterMove(pin, undefined, 12)).toBe(pin);
  expect(pinAfterMove(pin, 12, 12)).toBe(pin);
  expect(pinAfterMove(pin, 12, 13)).toBeNull();
});
