/*
 * Plays navigation steps with the app's routes and checks which layers are seen and how they move.
 * The tests share `layers` and `frame`: `see` brings the layers up to date with the stack, and
 * `endAll` starts a new frame and settles whatever moves. Calls of `see` with neither `endAll` nor
 * `frame++` between them fall into the same frame.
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
  // Starts from no layers and settles the first page, so that a test begins with `navigation` at
  // rest. The frame number goes on from the test before.
  layers = follow([], readStack(), ++frame);
  endAll();
});

/** Does something, and tells what is seen while it moves. */
function see(change: () => void) {
  change();
  layers = follow(layers, readStack(), frame);
  // A layer at rest has no motion to join, which leaves the space at the end of "cart ".
  return layers.flatMap(({ entry, motion }, index) =>
    isHidden(layers, index) ? [] : [[entry.name, motion].join(" ")],
  );
}
function endAll() {
  frame++;
  // The loop runs over the array it began with, although `layers` is replaced along the way.
  for (const { entry, motion } of layers) if (motion) layers = settle(layers, entry);
}

test("a page comes over the old one, and leaves as it came", () => {
  expect(see(() => void pushNamedRoute("cart"))).toEqual(["navigation ", "cart in"]);
  endAll();
  expect(see(() => {})).toEqual(["cart "]);
  expect(see(goBack)).toEqual(["navigation ", "cart out"]);
  endAll();
  expect(see(() => {})).toEqual(["navigation "]);
});

test("a page that makes room for another waits beneath it", () => {
  const { entry: auth } = pushNamedRoute("auth");
  see(() => {});
  endAll();
  const makeRoom = () => {
    // two steps within one frame, as when the opener goes on with the result
    see(() => auth.close());
    void pushNamedRoute("cart");
  };
  expect(see(makeRoom)).toEqual(["auth ", "cart in"]);
  endAll();
  expect(layers.map(({ entry }) => entry.name)).toEqual(["navigation", "cart"]);
});

test("one that has been seen to leave goes on leaving", () => {
  see(() => void pushNamedRoute("auth"));
  endAll();
  see(goBack);
  // Without a new frame, closing `auth` and opening `cart` would count as one step, as in the test
  // above.
  frame++;
  expect(see(() => void pushNamedRoute("cart"))).toEqual(["navigation ", "auth out", "cart in"]);
});

test("of several that go at once only the one on top is seen", () => {
  see(() => void pushNamedRoute("profile"));
  endAll();
  see(() => void pushNamedRoute("settings"));
  endAll();
  expect(see(() => goToNamedRoute("navigation"))).toEqual(["navigation ", "settings out"]);
  // `see` leaves out hidden layers, so only the length shows that `profile` is gone.
  expect(layers).toHaveLength(2);
});

test("pages that a link lays beneath another are not seen before one comes back to them", () => {
  expect(see(() => goToNamedRoute("address"))).toEqual(["navigation ", "address in"]);
  endAll();
  expect(see(goBack)).toEqual(["settings ", "address out"]);
});

test("a sheet covers nothing, and goes down while its page gives way to the next", () => {
  const { entry: sheet } = pushSheet("menu", () => null);
  expect(see(() => {})).toEqual(["navigation ", "menu in"]);
  endAll();
  sheet.close();
  expect(see(() => void pushNamedRoute("cart"))).toEqual(["navigation ", "menu out", "cart in"]);
});

test("a page that goes before it has arrived takes with it the one that waited", () => {
  see(() => void pushNamedRoute("auth"));
  endAll();
  see(() => {
    readStack().at(-1)?.close();
    void pushNamedRoute("cart");
  });
  // Moves on without `endAll`, so `cart` is still coming in when the user goes back.
  frame++;
  expect(see(goBack)).toEqual(["navigation ", "auth out", "cart out"]);
  endAll();
  expect(see(() => {})).toEqual(["navigation "]);
});
