/*
 * Lists recent keywords, each with one button to search again and one to delete it, and folds a
 * long list to its first three.
 */
import HistoryIcon from "icon:clock-counter-clockwise";
import DeleteIcon from "icon:x";
import { useState } from "react";
import type { LastSearchModel } from "../../search.model";

interface RecentSearchKeywordListProps {
  /**
   * The keyword is also the React key of its row, so each one may occur only once.
   */
  keywords: readonly LastSearchModel[];
  onSearch: (keyword: string) => void;
  /**
   * Nothing is removed here: the bloc deletes the stored keyword, reads the list again, and the
   * row goes when the new `keywords` arrive.
   */
  onDelete: (keyword: string) => void;
}

export function RecentSearchKeywordList({ keywords, onSearch, onDelete }: RecentSearchKeywordListProps) {
  // Must stay above the early return, since React needs the same hooks in each render.
  const [showAllKeywords, setShowAllKeywords] = useState(false);
  if (!keywords.length) return null;
  // With five keywords, three are shown, and 3 < 5 brings up the button for more. After the tap
  // all five are shown and the button goes; with three or fewer it doesn't appear.
  const shown = showAllKeywords ? keywords : keywords.slice(0, 3);
  return (
    <section aria-label="Pencarian Terakhir">
      <ul className="flex flex-col gap-8">
        {shown.map(({ keyword }) => (
          <li key={keyword} className="flex h-28 items-center gap-8 text-12">
            <button
              type="button"
              onClick={() => onSearch(keyword)}
              className="flex h-full min-w-0 flex-1 items-center gap-8 text-left"
            >
              <HistoryIcon className="m-5 size-18 text-disabled" />
              <span className="truncate">{keyword}</span>
            </button>
            <button
              type="button"
              aria-label={`Hapus ${keyword}`}
              onClick={() => onDelete(keyword)}
              className="-m-8 p-8 text-disabled"
            >
              <DeleteIcon className="size-18" />
            </button>
          </li>
        ))}
      </ul>
      {shown.length < keywords.length && (
        <button
          type="button"
          onClick={() => setShowAllKeywords(true)}
          className="mt-12 w-full rounded-4 border border-line py-8 font-semibold text-12"
        >
          Tampilkan Lebih Banyak
        </button>
      )}
    </section>
  );
}
