/*
 * Opens the sort sheet for a page and reports the order that the user applies. The page selects a
 * list of orders with labels from a table, since the same order can have another label elsewhere.
 * `orderLabel` reads the same table, so text outside the sheet matches the option inside it.
 */
import { showBottomSheetView } from "@/ui/popups/sheet";
import { type FeedFilter, feedFilters } from "./productQuery";
import { type SortOrder, SortSheet } from "./view/widget/SortSheet";

interface SortSheetOptions {
  /**
   * Taken from the table's keys, so a page without a list of orders doesn't compile.
   */
  page: keyof typeof ordersOf;
  /** The current sort order of the visible list. */
  order: FeedFilter;
  /**
   * Receives the name of the order; turning it into a server key is left to the caller.
   */
  onApply: (order: FeedFilter) => void;
}

/** Opens the bottom sheet in which the user sorts a list. */
export function openSortSheet({ page, order, onApply }: SortSheetOptions) {
  showBottomSheetView((close) => (
    <SortSheet
      orders={ordersOf[page]}
      showIcon={page === "search"}
      hasCancel={page !== "certifiedStore"}
      initialSort={order}
      onApply={(sort) => {
        // The caller gets the order before the sheet closes.
        onApply(sort);
        close();
      }}
    />
  ));
}

/**
 * Must stand above `ordersOf`, which calls it while the module loads.
 */
const productOrders = (...filters: FeedFilter[]): SortOrder[] =>
  filters.map((sort) => ({ sort, label: feedFilters[sort].label }));

/**
 * Stores are ranked, so "highest" means the top rating here, not the highest price. The first
 * entry is missing because its label differs between the two lists.
 */
const certifiedOrders: readonly SortOrder[] = [
  { sort: "highest", label: "Rating Teratas" },
  { sort: "review", label: "Ulasan" },
  { sort: "bestSeller", label: "Terlaris" },
  { sort: "alphabetically", label: "Abjad A-Z" },
];
const ordersOf = {
  feeds: productOrders("newest", "highest", "lowest", "ready", "sold"),
  search: productOrders("newest", "highest", "lowest", "ready", "review", "bestSeller", "alphabetically"),
  location: productOrders("newest", "highest", "lowest"),
  rating: [
    { sort: "newest", label: "Terbaru" },
    { sort: "highest", label: "Rating Tertinggi" },
    { sort: "lowest", label: "Rating Terendah" },
  ],
  certifiedStore: [{ sort: "newest", label: "Baru Upload" }, ...certifiedOrders],
  certifiedFeed: [{ sort: "newest", label: "Terbaru" }, ...certifiedOrders],
} satisfies Record<string, readonly SortOrder[]>;

/** Returns the label of a sort order in the sheet of the given page. */
export const orderLabel = (page: keyof typeof ordersOf, order: FeedFilter): string =>
  ordersOf[page].find(({ sort }) => sort === order)?.label ?? feedFilters[order].label;
