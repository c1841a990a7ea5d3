/*
 * Offers popular searches as buttons that wrap onto new rows and pass their name to `onSearch`.
 */
import FireIcon from "icon:fire-fill";
import { tapArea } from "@/ui/buttons/tapArea";
import type { ProductSearchModel } from "../../search.model";

interface PopularSearchListProps {
  /**
   * The order is taken as given, without a look at `total`: of seven searches, the first five
   * appear, and indexes 0 to 2 get the flame.
   */
  searches: readonly ProductSearchModel[];
  /**
   * The search page runs these words with `isCertified: false`, even when the page itself is
   * limited to certified.
   */
  onSearch: (words: string) => void;
}

/** The five most popular searches. A flame marks the first three. */
export function PopularSearchList({ searches, onSearch }: PopularSearchListProps) {
  if (!searches.length) return null;
  return (
    <section>
      <h2 className="mb-8 font-medium text-14 text-black">Pencarian Populer</h2>
      <ul className="flex flex-wrap gap-12">
        {searches.slice(0, 5).map(({ id, name }, index) => (
          <li key={id}>
            <button
              type="button"
              onClick={() => onSearch(name)}
              className={`flex h-28 max-w-180 items-center gap-4 rounded-4 bg-surface px-10 text-12 ${tapArea}`}
            >
              {index < 3 && <FireIcon className="size-16 text-alert" />}
              <span className="truncate">{name}</span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}
