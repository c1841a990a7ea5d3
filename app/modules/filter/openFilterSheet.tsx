import { showBottomSheetView } from "@/ui/popups/sheet";
import type { FilterChoice } from "./filterChoice";
import type { FeedRequest } from "./productQuery";
import { type FilterSection, FilterSheet } from "./view/widget/FilterSheet";

interface FilterSheetOptions {
  page: keyof typeof sectionsOf;
  /** The request of the visible list. */
  request: FeedRequest | null;
  onApply: (choice: FilterChoice) => void;
  /** Called when the user taps "Reset", to remove all filters. */
  onReset: () => void;
}

/** Opens the bottom sheet in which the user filters a product list. */
export function openFilterSheet({ page, request, onApply, onReset }: FilterSheetOptions) {
  showBottomSheetView(
    (close) => (
      <FilterSheet
        sections={sectionsOf[page]}
        request={request}
        onApply={(choice) => {
          onApply(choice);
          close();
        }}
        onReset={() => {
          onReset();
          close();
        }}
      />
    ),
    { maxHeight: "75%" },
  );
}

const sectionsOf = {
  feeds: ["location", "price", "shipping", "storeType", "rating"],
  brandCategories: ["location", "price", "shipping", "storeType", "rating"],
  search: ["condition", "sort", "location", "price"],
  categories: ["sort", "location", "price"],
  storeFront: ["sort"],
  storeSeller: ["sort", "price"],
} satisfies Record<string, readonly FilterSection[]>;
