/*
 * Switches one page between suggestions and results, both fed by a single `SearchBloc` that is
 * limited by `store_id`. Words reach `search` from the field, a recent keyword or a popular
 * search; it adds the event, empties the suggested categories and turns to the results. Typing
 * goes through `type`, which updates the field and asks the bloc for categories. `initial_search`
 * only fills the field and its hint, so nothing is searched until words are submitted or tapped.
 */
import { useRef, useState } from "react";
import { useBack } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { HeaderShortcuts } from "@/modules/notification/HeaderShortcuts";
import { AppSearchBar } from "@/ui/bars/AppSearchBar";
import { hideKeyboard } from "@/ui/fields/keyboard";
import { SearchBloc, SearchEvent } from "../search.bloc";
import { SearchLandingView } from "./widget/SearchLandingView";
import { SearchResultView } from "./widget/SearchResultView";

interface SearchPageProps {
  initial_search: string;
  is_certified: boolean;
  /** Limits the search to one store. */
  store_id: number | null;
  /**
   * Only for display, in the hint and above the results; the limit itself comes from `store_id`.
   */
  store_name: string | null;
}

/** The search page. It starts with suggestions; "back" leads from the results to the suggestions first. */
export default function SearchPage({
  initial_search: initialSearch,
  is_certified: isCertified,
  store_id,
  store_name,
}: SearchPageProps) {
  // after another member has signed in, the bloc is a new instance without a search
  const [hasSearched, bloc] = useBloc(
    usePageBloc(() => new SearchBloc(store_id)),
    ({ products }) => products.query !== null,
  );
  const [typed, setTyped] = useState(initialSearch);
  const [wantsResults, setShowingResults] = useState(false);
  // Needs both the wish and a query in the bloc: with a fresh bloc, the suggestions return
  // although `wantsResults` is still true.
  const isShowingResults = wantsResults && hasSearched;

  const suggestCategories = (query: string) => bloc.add(SearchEvent.setSearchCategories({ query }));
  const type = (text: string) => {
    setTyped(text);
    suggestCategories(text);
  };
  const search = (words: string, options = { isCertified }) => {
    if (!words.trim()) return;
    bloc.add(SearchEvent.getSearchItem({ words, ...options }));
    // An empty query is answered without the 300 ms pause. Without it, the old categories would be
    // back as soon as a tap into the field leaves the results.
    suggestCategories("");
    setTyped(words);
    setShowingResults(true);
    hideKeyboard();
  };
  const leaveResults = () => setShowingResults(false);
  const field = useRef<HTMLInputElement>(null);

  // False leaves "back" to its normal course; true means that it was used up here, to empty the
  // field and return to the suggestions.
  useBack(() => {
    if (!isShowingResults) return false;
    type("");
    leaveResults();
    return true;
  });

  const look = isShowingResults
    ? { actions: <HeaderShortcuts set="wishlist" /> }
    : ({ background: "black", color: "white" } as const);
  return (
    <>
      <AppSearchBar
        {...look}
        showBack
        field={{
          value: typed,
          hint: initialSearch || hintFor(store_name, isCertified),
          look: isShowingResults ? "app" : "dark",
          autoFocus: true,
          ref: field,
          onChange: type,
          onSubmit: search,
          // the clear button and a tap into the empty field both lead back to the suggestions
          onClear() {
            leaveResults();
            field.current?.focus();
          },
          onPress: leaveResults,
        }}
      />
      {isShowingResults && store_name && (
        <p className="truncate px-16 pb-8 text-12 text-ink-300">
          Produk dari toko <span className="font-medium text-ink">{store_name}</span>
        </p>
      )}
      {isShowingResults ? (
        <SearchResultView bloc={bloc} />
      ) : (
        <SearchLandingView
          bloc={bloc}
          typed={typed}
          onSearch={search}
          onSearchPopular={(words) => search(words, { isCertified: false })}
        />
      )}
    </>
  );
}

/**
 * A store name wins over the certified hint, even if both apply.
 */
function hintFor(storeName: string | null, isCertified: boolean): string | undefined {
  if (storeName) return `Cari di ${storeName}`;
  return isCertified ? "Cari di Certified" : undefined;
}
