/*
 * Runs `follow`, `settle` and `isHidden` against the real navigator stack without rendering.
 * `layers` carries the result of one change into the next, and `frame` stands in for the time in
 * the browser. `see` applies a change within the current frame, and `endAll` starts a new frame
 * and finishes the motions, so tests alternate them unless changes should overlap.
 */
import { beforeEach, expect, test } from "vitest";
import { goBack, goToNamedRoute, pushNamedRoute, pushSheet, readStack, setUpNavigator } from "@/core/navigator";
import { routeTable } from "@/core/route";
import { routes } from "@/routes";
import { follow, isHidden, type Layer, settle } from "./layers";

let layers: readonly Layer[] = [];
let frame = 0;

beforeEach(() => {
  setUpNavigator({
    routes: routeTable(
      routes,
      () => () => null,
      () => null,
    ),
    leaveApp: () => {},
  });
  goToNamedRoute("navigation");
  layers = follow([], readStack(), ++frame);
  endAll();
});

/** Makes a change, and returns the layers that are visible while it is animated, each with its motion. */
function see(change: () => void) {
  change();
  layers = follow(layers, readStack(), frame);
  // A resting layer has the motion null, which `join` turns into an empty string: "cart " ends
  // with a space.
  return layers.flatMap(({ entry, motion }, index) =>
    isHidden(layers, index) ? [] : [[entry.name, motion].join(" ")],
  );
}
function endAll() {
  frame++;
  // `settle` replaces `layers`, but the loop goes on through the list it started with.
  for (const { entry, motion } of layers) if (motion) layers = settle(layers, entry);
}

test("slides a new page in over the old page, and out again when it closes", () => {
  expect(see(() => void pushNamedRoute("cart"))).toEqual(["navigation ", "cart in"]);
  endAll();
  expect(see(() => {})).toEqual(["cart "]);
  expect(see(goBack)).toEqual(["navigation ", "cart out"]);
  endAll();
  expect(see(() => {})).toEqual(["navigation "]);
});

test("keeps a replaced page visible until the new page has slid over it", () => {
  const { entry: auth } = pushNamedRoute("auth");
  see(() => {});
  endAll();
  const makeRoom = () => {
    // two changes within one frame, as when the opener reacts to the result of the closed page
    see(() => auth.close());
    void pushNamedRoute("cart");
  };
  // The inner `see` has set auth to "out" in this same frame, so `follow` decides again and lets
  // it rest under the open cart.
  expect(see(makeRoom)).toEqual(["auth ", "cart in"]);
  endAll();
  // auth had no motion to end. It goes because the settled cart now hides it.
  expect(layers.map(({ entry }) => entry.name)).toEqual(["navigation", "cart"]);
});

test("lets a closing page go on sliding out when another page opens", () => {
  see(() => void pushNamedRoute("auth"));
  endAll();
  see(goBack);
  // Without a later frame, `follow` would stop auth and hold it still under cart.
  frame++;
  expect(see(() => void pushNamedRoute("cart"))).toEqual(["navigation ", "auth out", "cart in"]);
});

test("slides out only the top page when several pages close at once", () => {
  see(() => void pushNamedRoute("profile"));
  endAll();
  see(() => void pushNamedRoute("settings"));
  endAll();
  expect(see(() => goToNamedRoute("navigation"))).toEqual(["navigation ", "settings out"]);
  // profile was already hidden when it closed, so it is dropped at once.
  expect(layers).toHaveLength(2);
});

test("shows the parent page of a deep link only when the user goes back to it", () => {
  expect(see(() => goToNamedRoute("address"))).toEqual(["navigation ", "address in"]);
  endAll();
  // settings is mounted only now, and being at rest it hides navigation.
  expect(see(goBack)).toEqual(["settings ", "address out"]);
});

test("keeps the page below a sheet visible, and slides the sheet out while the next page slides in", () => {
  const { entry: sheet } = pushSheet("menu", () => null);
  expect(see(() => {})).toEqual(["navigation ", "menu in"]);
  endAll();
  sheet.close();
  expect(see(() => void pushNamedRoute("cart"))).toEqual(["navigation ", "menu out", "cart in"]);
});

test("slides out a replaced page together with the new page when the new page closes before it has arrived", () => {
  see(() => void pushNamedRoute("auth"));
  endAll();
  see(() => {
    readStack().at(-1)?.close();
    void pushNamedRoute("cart");
  });
  frame++;
  expect(see(goBack)).toEqual(["navigation ", "auth out", "cart out"]);
  endAll();
  expect(see(() => {})).toEqual(["navigation "]);
});
