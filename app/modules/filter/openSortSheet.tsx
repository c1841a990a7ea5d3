import { read } from "@/core/blocs";
import { showBottomSheetView } from "@/ui/sheet";
import type { FeedFilter } from "../feed/feedQuery";
import { FilterBloc, FilterEvent } from "./filter.bloc";
import { type SortOrder, SortSheet, sortOrders } from "./SortSheet";

interface SortSheetOptions {
  page: keyof typeof ordersOf;
  onApply: (sort: FeedFilter) => void;
}

/** Lets the user put a list into another order. */
export function openSortSheet({ page, onApply }: SortSheetOptions) {
  const filter = read(FilterBloc);
  showBottomSheetView((close) => (
    <SortSheet
      orders={ordersOf[page]}
      showIcon={page === "search"}
      initialSort={filter.state.sorting}
      onSelect={(sorting) => filter.add(FilterEvent.setSorting({ sorting }))}
      onApply={(sorting) => {
        filter.add(FilterEvent.setIsFiltered({ isFiltered: filter.state.isFiltered, isSorted: true }));
        onApply(sorting);
        close();
      }}
    />
  ));
}

const certifiedOrders: readonly SortOrder[] = [
  { sort: "highest", label: "Rating Teratas" },
  { sort: "review", label: "Ulasan" },
  { sort: "bestSeller", label: "Terlaris" },
  { sort: "alphabetically", label: "Abjad A-Z" },
];
const ordersOf = {
  feeds: sortOrders("newest", "highest", "lowest", "ready", "sold"),
  search: sortOrders("newest", "highest", "lowest", "ready", "review", "bestSeller", "alphabetically"),
  rating: [
    { sort: "newest", label: "Terbaru" },
    { sort: "highest", label: "Rating Tertinggi" },
    { sort: "lowest", label: "Rating Terendah" },
  ],
  certifiedStore: [{ sort: "newest", label: "Baru Upload" }, ...certifiedOrders],
  certifiedFeed: [{ sort: "newest", label: "Terbaru" }, ...certifiedOrders],
} satisfies Record<string, readonly SortOrder[]>;
