import { UserFacingError } from "@/core/api";
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, loadAnew, there, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { type Coordinates, currentPosition } from "@/platform/location";
import { showFailure } from "@/ui/popups/showFailure";
import { type MapSpot, pinPoint } from "./pinPoint";
import type { LocationSearchModel } from "./place.model";
import { searchPlaces } from "./place.service";

export const MapPinEvent = events<{
  locate: void;
  move: { pin: MapSpot };
  search: { text: string };
  choose: { place: LocationSearchModel };
  closeSearch: void;
}>("MapPinEvent");

export const MapPinState = record("MapPinState", {
  /** The position in the middle of the map. */
  pin: value<Loaded<MapSpot>>(waiting),
  /** The results of the search; null before a search, and after its results are closed. */
  places: value<Loaded<readonly LocationSearchModel[]> | null>(null),
});
export type MapPinState = RecordOf<typeof MapPinState>;

/** The choice of a position on the map. Without an initial pin, the map starts at the phone's position. */
export class MapPinBloc extends Bloc<EventOf<typeof MapPinEvent>, MapPinState> {
  protected readonly handlers = this.define({
    // `move` is in the same group: a user who moves the map no longer wants to jump to the phone's position
    locate: latest(
      async (_, work) => {
        try {
          await load(this, "pin", here(), work);
        } catch (error) {
          const pin = valueIn(this.state.pin);
          if (pin && !work.signal.aborted) {
            // the pin stays, and no automatic retry moves the map away from it
            work.emit(this.state.copyWith({ pin: there(pin) }));
            showFailure(error);
          }
          throw error;
        }
      },
      { group: "pin" },
    ),
    move: latest(({ pin }, { emit }) => emit(this.state.copyWith({ pin: there(pin) })), { group: "pin" }),

    search: latest(({ text }, work) => loadAnew(this, "places", searchPlaces(text, work.signal), work), {
      group: "places",
    }),
    choose: ({ place }) => {
      const { lat, lng } = place.geometry.location;
      this.add(MapPinEvent.move({ pin: nearTo(pinPoint(lat, lng), valueIn(this.state.pin)?.zoom) }));
      this.add(MapPinEvent.closeSearch());
    },
    closeSearch: latest((_, { emit }) => emit(this.state.copyWith({ places: null })), { group: "places" }),
  });

  constructor(initial: Coordinates | null) {
    super(MapPinState({ pin: initial ? there(nearTo(initial)) : waiting }));
    if (!initial) this.add(MapPinEvent.locate());
  }
}

const nearTo = (center: Coordinates, zoom = 19): MapSpot => ({ center, zoom });

async function here(): Promise<MapSpot> {
  const position = await currentPosition().catch((cause) => {
    throw new UserFacingError("Lokasi kamu belum ditemukan. Cari nama tempatnya atau coba lagi ya.", { cause });
  });
  return nearTo(position);
}
