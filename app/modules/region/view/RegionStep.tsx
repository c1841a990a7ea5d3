import { useState } from "react";
import type { Loaded } from "@/core/loaded";
import { AppSearchBar } from "@/ui/AppSearchBar";
import { DividerLine } from "@/ui/DividerLine";
import { LoadedView } from "@/ui/LoadedView";

interface RegionStepProps<T> {
  title: string;
  isShown: boolean;
  regions: Loaded<readonly T[]>;
  labelOf: (region: T) => string;
  /** Stands below the label. */
  noteOf?: (region: T) => string;
  onChoose: (region: T) => void;
  retry: () => void;
}

/** One level of the country, to be searched by name. */
export function RegionStep<T>({ title, isShown, regions, retry, ...list }: RegionStepProps<T>) {
  const [search, setSearch] = useState("");
  return (
    <section data-step inert={!isShown} aria-label={title} className="flex h-full w-1/4 flex-col">
      <AppSearchBar showBack field={{ value: search, hint: `Cari ${title}`, look: "simple", onChange: setSearch }} />
      <h2 className="px-16 pb-8 font-semibold text-12 text-ink-300">{title}</h2>
      <DividerLine />
      <div className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain">
        <LoadedView of={regions} retry={retry}>
          {(all) => <RegionList regions={all} search={search.toLowerCase()} {...list} />}
        </LoadedView>
      </div>
    </section>
  );
}

type RegionListProps<T> = Pick<RegionStepProps<T>, "labelOf" | "noteOf" | "onChoose"> & {
  regions: readonly T[];
  search: string;
};
function RegionList<T>({ regions, search, labelOf, noteOf, onChoose }: RegionListProps<T>) {
  const found = regions.filter((region) => labelOf(region).toLowerCase().includes(search));
  return (
    <ul>
      {found.map((region, index) => (
        <li key={index} className="border-line border-b">
          <button
            type="button"
            onClick={() => onChoose(region)}
            className="flex min-h-48 w-full flex-col justify-center px-16 py-12 text-left text-14 leading-135 active:bg-surface"
          >
            {labelOf(region)}
            {noteOf && <span className="text-12 text-ink-300">{noteOf(region)}</span>}
          </button>
        </li>
      ))}
    </ul>
  );
}
