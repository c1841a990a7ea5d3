/*
 * Checks how the map's pin behaves when the phone's position comes late or can't be found.
 * `currentPosition` is mocked, so a test decides when and how it settles, then sends events to a
 * real `MapPinBloc` and reads `state.pin`.
 */
import { expect, test, vi } from "vitest";
import { isLoading, valueIn } from "@/core/loaded";
import { type Coordinates, currentPosition } from "@/platform/location";
import { showFailure } from "@/ui/popups/showFailure";
import { MapPinBloc, MapPinEvent } from "./mapPin.bloc";
import { LocationSearchModel } from "./place.model";

// Vitest moves these calls above the imports, so the bloc gets the mocks too.
vi.mock("@/platform/location");
vi.mock("@/ui/popups/showFailure");

const home: Coordinates = { latitude: -6.9, longitude: 107.6 };
const elsewhere: Coordinates = { latitude: -6.2, longitude: 106.8 };

test("does not jump to the phone's position if the user has moved the map in the meantime", async () => {
  // Takes the resolver out of the promise, so that the answer can be held back until the map has
  // moved.
  let answer = (_: Coordinates) => {};
  vi.mocked(currentPosition).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const bloc = new MapPinBloc(home);
  const locating = bloc.add(MapPinEvent.locate());
  // Without this wait, the move could come before the locating has begun, and the two would never
  // overlap.
  await vi.waitUntil(() => isLoading(bloc.state.pin));
  await bloc.add(MapPinEvent.move({ pin: { center: elsewhere, zoom: 12 } }));
  // The position arrives after the move. `move` shares the group of `locate`, so the late answer
  // must not replace `elsewhere`.
  answer(home);
  await locating;
  expect(valueIn(bloc.state.pin)?.center).toEqual(elsewhere);
  expect(isLoading(bloc.state.pin)).toBe(false);
});

test("shows a failure and keeps the pin if the phone's position can't be found", async () => {
  vi.mocked(currentPosition).mockRejectedValue(new Error("Timeout"));
  const bloc = new MapPinBloc(home);
  await bloc.add(MapPinEvent.locate());
  expect(showFailure).toHaveBeenCalledOnce();
  // The handler puts `there(pin)` back in the state, so no failed renewal is left beside the
  // value.
  expect(bloc.state.pin).toMatchObject({ status: "there", value: { center: home }, renewal: null });
});

test("opens the map at the place chosen in the search if the phone's position can't be found", async () => {
  vi.mocked(currentPosition).mockRejectedValue(new Error("Timeout"));
  // Without an initial position the constructor adds `locate` itself, so the test sends no event
  // to reach the failure.
  const bloc = new MapPinBloc(null);
  await vi.waitUntil(() => bloc.state.pin.status === "failed");
  const geometry = { location: { lat: elsewhere.latitude, lng: elsewhere.longitude } };
  const place = LocationSearchModel.fromJson({ name: "Monas", formatted_address: "Jakarta", geometry });
  await bloc.add(MapPinEvent.choose({ place }));
  // `choose` adds `move` without waiting for it, so the end of `choose` doesn't prove that the pin
  // is set.
  await vi.waitUntil(() => bloc.state.pin.status === "there");
  // The failed pin has no zoom to keep, so the default of 19 applies.
  expect(valueIn(bloc.state.pin)).toEqual({ center: elsewhere, zoom: 19 });
});
