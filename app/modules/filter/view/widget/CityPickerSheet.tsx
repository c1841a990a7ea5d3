/*
 * Lets the user search all cities and tick several of them in a bottom sheet. `pickCities` sorts
 * the cities, opens the sheet and passes on its result. The sheet works on its own copy of the
 * selection, and the caller sees it only when the save button closes the page with it.
 */
import { useState } from "react";
import { VList } from "virtua";
import { usePage } from "@/core/page";
import { type CityModel, cityDisplayName } from "@/modules/region/region.model";
import { Button } from "@/ui/buttons/Button";
import { CheckboxRow } from "@/ui/fields/CheckboxRow";
import { SearchField } from "@/ui/fields/SearchField";
import { matchesSearch } from "@/ui/format/texts";
import { EmptyState } from "@/ui/loading/EmptyState";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

type Cities = readonly CityModel[];

/** Opens a bottom sheet to pick from all cities. Resolves with undefined if the user closes it without saving. */
export function pickCities(cities: Cities, selected: Cities): Promise<Cities | undefined> {
  // Compares first letters only. The sort is stable, so "Bogor" stays before "Bandung" if it came
  // first in `cities`. `toSorted` leaves the caller's array as it was.
  const inOrder = cities.toSorted((one, other) => initialOf(one).localeCompare(initialOf(other)));
  return showBottomSheetView<Cities>(() => <CityPickerSheet cities={inOrder} initiallySelected={selected} />);
}
/**
 * A city without a name gets an empty initial and sorts to the front.
 */
const initialOf = ({ name }: CityModel) => (name ?? "").slice(0, 1).toUpperCase();

function CityPickerSheet({ cities, initiallySelected }: { cities: Cities; initiallySelected: Cities }) {
  const page = usePage();
  const [search, setSearch] = useState("");
  // Kept apart from the search, so ticked cities stay selected while the search hides them.
  const [selected, setSelected] = useState(initiallySelected);
  const found = cities.filter((city) => matchesSearch(cityDisplayName(city), search));
  const toggle = (city: CityModel) => {
    // Compares with `equals` rather than by reference, so the match doesn't depend on both lists
    // holding the same objects.
    const others = selected.filter((other) => !other.equals(city));
    // A shorter list means that the city was selected, so it is now removed; otherwise it goes to
    // the end, which keeps the order of picking.
    setSelected(others.length < selected.length ? others : [...selected, city]);
  };
  // Saving needs at least one city, so a saved result is never empty. The list is virtual because
  // it can hold all cities of the country.
  return (
    <SheetFrame
      title="Lokasi"
      footer={<Button label="Simpan" enabled={selected.length > 0} onPress={() => page.close(selected)} />}
    >
      <div className="flex h-screen min-h-0 flex-col gap-8">
        <SearchField look="simple" hint="Cari Lokasi" value={search} onChange={setSearch} autoFocus />
        {found.length ? (
          <VList data={found} className="flex-1 overscroll-contain">
            {(city) => (
              <CheckboxRow
                key={city.id}
                side="end"
                value={selected.some((other) => other.equals(city))}
                onChange={() => toggle(city)}
              >
                {cityDisplayName(city)}
              </CheckboxRow>
            )}
          </VList>
        ) : (
          <EmptyState title="Lokasi Tidak Ditemukan" message="" />
        )}
      </div>
    </SheetFrame>
  );
}
