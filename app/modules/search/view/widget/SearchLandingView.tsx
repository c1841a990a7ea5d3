/*
 * Gathers the suggestions from the bloc's state and hands each part to its own list. Opening the
 * view requests the keywords, last seen products and popular searches, while the categories depend
 * on what the page sends during typing. Taps on words go back to the page, which starts the
 * search.
 */
import { useEffect } from "react";
import { useBloc } from "@/core/useBloc";
import { LoadedView } from "@/ui/loading/LoadedView";
import { type SearchBloc, SearchEvent } from "../../search.bloc";
import { LastSeenProductList } from "./LastSeenProductList";
import { PopularSearchList } from "./PopularSearchList";
import { RecentSearchKeywordList } from "./RecentSearchKeywordList";
import { SearchCategoryList } from "./SearchCategoryList";

interface SearchLandingViewProps {
  bloc: SearchBloc;
  /** The text in the search field. */
  typed: string;
  onSearch: (words: string) => void;
  /**
   * Kept apart from `onSearch` because the page runs popular words without the limit to certified.
   */
  onSearchPopular: (words: string) => void;
}

/** The suggestions before and during typing: categories, recent and popular searches, and last seen products. */
export function SearchLandingView({ bloc, typed, onSearch, onSearchPopular }: SearchLandingViewProps) {
  const [{ searchCategories, lastSearchKeywords, lastSeenProduct, popularSearch }] = useBloc(bloc);
  // Runs each time the page returns from the results, since the view is mounted anew then; this
  // lets words searched a moment ago show up among the recent ones. A new bloc after another
  // sign-in is filled the same way.
  useEffect(() => {
    bloc.add(SearchEvent.getLastSearchKeyword());
    bloc.add(SearchEvent.getLastSeenProduct());
    bloc.add(SearchEvent.getPopularSearchProduct());
  }, [bloc]);

  return (
    <div className="flex flex-1 flex-col gap-16 overflow-y-auto px-16 pt-8 pb-16">
      <SearchCategoryList categories={searchCategories} typed={typed} />
      <RecentSearchKeywordList
        keywords={lastSearchKeywords}
        onSearch={onSearch}
        onDelete={(keyword) => bloc.add(SearchEvent.deleteSelectedKeyword({ keyword }))}
      />
      <LastSeenProductList products={lastSeenProduct} />
      <LoadedView
        of={popularSearch}
        retry={() => bloc.add(SearchEvent.getPopularSearchProduct())}
        skeleton={null}
        failure={null}
      >
        {(searches) => <PopularSearchList searches={searches} onSearch={onSearchPopular} />}
      </LoadedView>
    </div>
  );
}
