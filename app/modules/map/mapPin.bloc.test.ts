import { expect, test, vi } from "vitest";
import { isLoading, valueIn } from "@/core/loaded";
import { type Coordinates, currentPosition } from "@/platform/location";
import { MapPinBloc, MapPinEvent } from "./mapPin.bloc";

vi.mock("@/platform/location");
vi.mock("@/core/log");

const home: Coordinates = { latitude: -6.9, longitude: 107.6 };
const elsewhere: Coordinates = { latitude: -6.2, longitude: 106.8 };

test("whoever moves the map meanwhile isn't taken to the phone's position any more", async () => {
  let answer = (_: Coordinates) => {};
  vi.mocked(currentPosition).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const bloc = new MapPinBloc(home);
  const locating = bloc.add(MapPinEvent.locate());
  await vi.waitUntil(() => isLoading(bloc.state.pin));
  await bloc.add(MapPinEvent.move({ pin: { center: elsewhere } }));
  answer(home);
  await locating;
  expect(valueIn(bloc.state.pin)?.center).toEqual(elsewhere);
  expect(isLoading(bloc.state.pin)).toBe(false);
});
