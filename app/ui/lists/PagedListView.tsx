import type { ReactNode } from "react";
import { canGrow, type PagedList } from "@/core/paging";
import { LoadedView } from "../loading/LoadedView";
import { InfiniteList, type InfiniteListProps } from "./InfiniteList";

interface PagedListViewProps<T> extends Pick<InfiniteListProps<T>, "keyOf" | "children"> {
  of: PagedList<T, unknown>;
  /** Loads the list again from its first page. */
  refresh: () => void;
  /** Loads the next page of results. */
  loadMore: () => void;
  /** Returns placeholders for `count` items that are loading. A skeleton that fills the page can ignore `count`. */
  skeleton: (count: number) => ReactNode;
  /** Shown if the list has no items, but not if `filter` hides all of them. */
  empty: ReactNode;
  /** Returns false for items that must not be shown. */
  filter?: (item: T) => boolean;
}

/** A list that loads one page of results at a time. It also shows the first loading, a failure, and an empty list. */
export function PagedListView<T>({
  of: list,
  refresh,
  loadMore,
  skeleton,
  empty,
  filter = () => true,
  ...rows
}: PagedListViewProps<T>) {
  return (
    <LoadedView of={list} retry={refresh} skeleton={skeleton(5)}>
      {(all) =>
        all.length ? (
          <InfiniteList
            items={all.filter(filter)}
            next={list.next}
            onEndReached={canGrow(list) ? loadMore : undefined}
            skeleton={skeleton(1)}
            {...rows}
          />
        ) : (
          empty
        )
      }
    </LoadedView>
  );
}
