import { showBottomSheetView } from "@/ui/sheet";
import type { FeedRequest } from "../feed/feedQuery";
import type { FilterChoice } from "./filterChoice";
import { type FilterSection, FilterSheet } from "./view/widget/FilterSheet";

interface FilterSheetOptions {
  page: keyof typeof sectionsOf;
  /** What the list on show was asked for. */
  request: FeedRequest | null;
  onApply: (choice: FilterChoice) => void;
  /** The user has lifted every filter. */
  onReset: () => void;
}

/** Lets the user narrow a list of products. */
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
