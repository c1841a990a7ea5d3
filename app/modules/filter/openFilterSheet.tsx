import { read } from "@/core/blocs";
import { showBottomSheetView } from "@/ui/sheet";
import { type FeedRequest, sortKeyOf } from "../feed/feedQuery";
import { FilterBloc, FilterEvent, type FilterState } from "./filter.bloc";
import { type FilterSection, FilterSheet } from "./view/widget/FilterSheet";

interface FilterSheetOptions {
  page: FilteredPage;
  /** Only certified stores are searched; they sell things either new or used. */
  isCertified?: boolean;
  onApply: (choice: FilterChoice) => void;
  /** The user has lifted every filter. */
  onReset: () => void;
}

/** Lets the user narrow a list of products. */
export function openFilterSheet({ page, isCertified = false, onApply, onReset }: FilterSheetOptions) {
  const filter = read(FilterBloc);
  const sections = sectionsOf[page];
  filter.add(FilterEvent.setFilterPageEnum({ filterPageEnum: page }));
  showBottomSheetView(
    (close) => (
      <FilterSheet
        sections={sections}
        isCertified={isCertified}
        onApply={() => {
          filter.add(FilterEvent.setIsFiltered({ isFiltered: true, isSorted: filter.state.isSorted }));
          onApply(choiceOf(filter.state, sections));
          close();
        }}
        onReset={() => {
          filter.add(FilterEvent.setIsFiltered({ isFiltered: false, isSorted: false }));
          onReset();
          close();
        }}
      />
    ),
    { maxHeight: "75%" },
  );
}

type FilteredPage = "feeds" | "brandCategories" | "search" | "categories" | "storeFront" | "storeSeller";

const sectionsOf: Record<FilteredPage, readonly FilterSection[]> = {
  feeds: ["location", "price", "shipping", "storeType", "rating"],
  brandCategories: ["location", "price", "shipping", "storeType", "rating"],
  search: ["condition", "sort", "location", "price"],
  categories: ["sort", "location", "price"],
  storeFront: ["sort"],
  storeSeller: ["sort", "price"],
};

/** The part of a request that the sheet decides: `{ ...request, ...choice }`. */
export type FilterChoice = Required<
  Pick<FeedRequest, "sort" | "cityIds" | "minPrice" | "maxPrice" | "conditionId" | "shipping" | "storeType" | "rating">
>;

/** What was chosen on another page and can't be seen on this one, narrows nothing here. */
export function choiceOf(filter: FilterState, sections: readonly FilterSection[]): FilterChoice {
  const ifShown = <T,>(section: FilterSection, choice: T) => (sections.includes(section) ? choice : null);
  return {
    sort: sortKeyOf(filter.sorting),
    cityIds: ifShown(
      "location",
      filter.selectedLocations.map(({ id }) => id).filter((id) => id !== null),
    ),
    minPrice: ifShown("price", filter.minPrice),
    maxPrice: ifShown("price", filter.maxPrice),
    conditionId: ifShown("condition", filter.selectedConditions?.id ?? null),
    shipping: ifShown("shipping", filter.shippingFilter),
    storeType: ifShown("storeType", filter.storeTypeFilter),
    rating: ifShown("rating", filter.rating),
  };
}
