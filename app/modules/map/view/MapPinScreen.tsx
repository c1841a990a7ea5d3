/*
 * Lets the user choose a position by moving a map under a fixed pin. The bloc holds the spot:
 * `MapView` shows it and reports each movement, which goes back to the bloc as a `move` event. The
 * search field works on the same bloc, so a chosen place reaches the map by the same path. Saving
 * closes the page with the spot's center alone, without the zoom.
 */
import LocateIcon from "icon:crosshair";
import PinIcon from "icon:map-pin-fill";
import { lazyScreen } from "@/core/lazyScreen";
import { isLoading } from "@/core/loaded";
import { usePage } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { Coordinates } from "@/platform/location";
import { Button, Spinner } from "@/ui/buttons/Button";
import { LoadedView } from "@/ui/loading/LoadedView";
import { footRef } from "@/ui/popups/snackBar";
import { MapPinBloc, MapPinEvent } from "../mapPin.bloc";
import { PlaceSearch } from "./PlaceSearch";

/**
 * `MapView` brings in Leaflet and its styles, which are thus loaded separately from this screen.
 */
const MapView = lazyScreen(() => import("./MapView"));

/** The pin stays in the middle, and the user moves the map beneath it. */
export function MapPinScreen({ initial }: { initial: Coordinates | null }) {
  const page = usePage();
  const [pin, bloc] = useBloc(
    usePageBloc(() => new MapPinBloc(initial)),
    (state) => state.pin,
  );
  // Serves as the retry after a failure and as the button on the map. If a pin is already there, a
  // failed attempt leaves it and the map in place. Without one, the pin's state is a failure.
  const locate = () => bloc.add(MapPinEvent.locate());
  return (
    <div className="flex size-full moves-up flex-col bg-white">
      <PlaceSearch bloc={bloc} />
      <LoadedView of={pin} retry={locate}>
        {(spot) => (
          <div className="relative flex-1">
            <MapView spot={spot} onMove={(moved) => bloc.add(MapPinEvent.move({ pin: moved }))} />
            <PinIcon className="-translate-x-1/2 pointer-events-none absolute bottom-1/2 left-1/2 size-50 translate-y-3" />
            <div
              ref={footRef}
              className="absolute inset-x-16 bottom-[calc(16*var(--u)+var(--safe-bottom))] flex flex-col items-end gap-16"
            >
              <button
                type="button"
                aria-label="Lokasi saya"
                onClick={locate}
                className="flex size-48 items-center justify-center rounded-full bg-white shadow-card"
              >
                {isLoading(pin) ? <Spinner /> : <LocateIcon className="size-24" />}
              </button>
              <Button label="Simpan" onPress={() => page.close(spot.center)} />
            </div>
          </div>
        )}
      </LoadedView>
    </div>
  );
}
