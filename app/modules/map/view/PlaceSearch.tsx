/*
 * Shows a search field with its results in a panel over the map. Typing changes only the local
 * text. Submitting sends `search` to the bloc, whose `places` state then fills the panel. Choosing
 * a result sends `choose`, which moves the pin and sets `places` to null, so the panel disappears
 * while the text stays in the field.
 */
import PlaceIcon from "icon:map-pin";
import { useState } from "react";
import { isLoading, valueIn } from "@/core/loaded";
import { useBloc } from "@/core/useBloc";
import { AppSearchBar } from "@/ui/bars/AppSearchBar";
import { LoadedView } from "@/ui/loading/LoadedView";
import { type MapPinBloc, MapPinEvent } from "../mapPin.bloc";
import type { LocationSearchModel } from "../place.model";

/** Searches for places by name. The results lie over the map until the user chooses a place or empties the field. */
export function PlaceSearch({ bloc }: { bloc: MapPinBloc }) {
  const [places] = useBloc(bloc, (state) => state.places);
  // Stays null or undefined while there is no list to count, so that 0 stands for a search without
  // results. The hidden status line announces the two cases differently to screen readers.
  const found = places && valueIn(places)?.length;
  const [text, setText] = useState("");
  // A field with nothing but spaces counts as empty. `closeSearch` is in the same group as
  // `search`, so a search that is still running doesn't reopen the panel.
  const type = (typed: string) => {
    setText(typed);
    if (!typed.trim()) bloc.add(MapPinEvent.closeSearch());
  };
  // Also used as the retry, so it sends the text that is in the field now, which may differ from
  // the text that failed.
  const search = () => {
    if (text.trim()) bloc.add(MapPinEvent.search({ text }));
  };
  return (
    <div className="relative z-10">
      <p role="status" className="sr-only">
        {found === 0 && "Lokasi tidak ditemukan"}
        {!!found && `${found} lokasi ditemukan`}
      </p>
      <AppSearchBar
        showBack
        field={{ value: text, hint: "Cari Lokasi", loading: isLoading(places), onChange: type, onSubmit: search }}
      />
      {places && (
        <div className="absolute inset-x-0 top-full max-h-[50vh] overflow-y-auto overscroll-contain bg-white px-16 shadow-card">
          <LoadedView of={places} retry={search} skeleton={null} failure="section">
            {(found) => <PlaceList places={found} onChoose={(place) => bloc.add(MapPinEvent.choose({ place }))} />}
          </LoadedView>
        </div>
      )}
    </div>
  );
}

interface PlaceListProps {
  places: readonly LocationSearchModel[];
  onChoose: (place: LocationSearchModel) => void;
}
function PlaceList({ places, onChoose }: PlaceListProps) {
  // Reached by a search that succeeded with an empty list. `LoadedView` deals with failures before
  // this.
  if (!places.length)
    return <p className="py-16 text-center text-12 text-ink-300">Lokasi tidak ditemukan. Coba nama lain ya.</p>;
  // The places carry no id. The index is enough as a key, because the rows hold no state of their
  // own.
  return places.map((place, index) => (
    <button
      key={index}
      type="button"
      onClick={() => onChoose(place)}
      className="flex w-full items-center gap-12 border-line py-12 text-left not-last:border-b"
    >
      <PlaceIcon className="size-24 shrink-0" />
      <span className="min-w-0 flex-1 leading-135">
        <span className="block text-14">{place.name}</span>
        <span className="block text-12 text-ink-300">{place.formattedAddress}</span>
      </span>
    </button>
  ));
}
