/*
 * Lets the user pick one item from a list that may still be loading. The search text lives in
 * `PickerPage`, outside `LoadedView`, and goes down to `Choices`, which filters the loaded items
 * and hands the tapped one to `onChoose`. The page marks no item as chosen and doesn't close
 * itself, so both are up to the caller.
 */
import { type ReactNode, useState } from "react";
import type { Loaded } from "@/core/loaded";
import { AppSearchBar } from "../bars/AppSearchBar";
import { DividerLine } from "../content/DividerLine";
import { matchesSearch } from "../format/texts";
import { EmptyState } from "../loading/EmptyState";
import { LoadedView } from "../loading/LoadedView";

interface PickerPageProps<T> {
  /** What the user chooses, for example "Bank". Also shown in the hint of the search field. */
  noun: string;
  /**
   * Replaces `noun` in the heading only; the search hint still uses `noun`.
   */
  title?: ReactNode;
  of: Loaded<readonly T[]>;
  retry: () => void;
  /**
   * Gives the row's text and also the text that the search looks through; notes are not searched.
   */
  labelOf: (item: T) => string;
  /** Returns a text to show below the label. */
  noteOf?: (item: T) => string;
  onChoose: (item: T) => void;
}

/** A page to choose one of many items, with a search by name. */
export function PickerPage<T>({ noun, title = noun, of: loaded, retry, ...list }: PickerPageProps<T>) {
  const [search, setSearch] = useState("");
  return (
    <>
      <AppSearchBar showBack field={{ value: search, hint: `Cari ${noun}`, look: "simple", onChange: setSearch }} />
      <h2 className="px-16 pb-8 font-semibold text-12 text-ink-300">{title}</h2>
      <DividerLine />
      <div className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain">
        <LoadedView of={loaded} retry={retry}>
          {(all) => <Choices items={all} search={search} {...list} />}
        </LoadedView>
      </div>
    </>
  );
}

type ChoicesProps<T> = Pick<PickerPageProps<T>, "labelOf" | "noteOf" | "onChoose"> & {
  items: readonly T[];
  search: string;
};
function Choices<T>({ items, search, labelOf, noteOf, onChoose }: ChoicesProps<T>) {
  const found = items.filter((item) => matchesSearch(labelOf(item), search));
  // An empty `items` ends here too, whatever the search text is.
  if (!found.length) return <EmptyState title="Tidak Ditemukan" message="Coba nama lain ya." />;
  // Rows are keyed by their place in `found`, so labels may repeat, but a row must hold no state:
  // after a new search, it can show another item.
  return (
    <ul>
      {found.map((item, index) => (
        <li key={index} className="border-line border-b">
          <button
            type="button"
            onClick={() => onChoose(item)}
            className="flex min-h-48 w-full ring-inside flex-col justify-center px-16 py-12 text-left text-14 leading-135 active:bg-surface"
          >
            {labelOf(item)}
            {noteOf && <span className="text-12 text-ink-300">{noteOf(item)}</span>}
          </button>
        </li>
      ))}
    </ul>
  );
}
