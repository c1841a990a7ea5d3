import type { ReactElement, ReactNode, RefObject } from "react";
import { canGrow, type PagedList } from "@/core/paging";
import { GrowingList } from "./GrowingList";
import { LoadedView } from "./LoadedView";

interface PagedListViewProps<T> {
  of: PagedList<T, unknown>;
  /** Asks for the list anew. */
  refresh: () => void;
  /** Asks for the following page. */
  loadMore: () => void;
  /** The element that scrolls the page. */
  scrollRef: RefObject<HTMLElement | null>;
  /** Stands for as many items as are on their way; a skeleton that fills the page takes no notice. */
  skeleton: (count: number) => ReactNode;
  /** Stands in place of a list that the server has answered with nothing. */
  empty: ReactNode;
  /** Leaves out what has no place in the list. */
  filter?: (item: T) => boolean;
  /** Draws one item. */
  children: (item: T) => ReactElement;
}

/** A list that grows page by page, from its first request to its end. */
export function PagedListView<T>({
  of: list,
  refresh,
  loadMore,
  scrollRef,
  skeleton,
  empty,
  filter = () => true,
  children,
}: PagedListViewProps<T>) {
  return (
    <LoadedView of={list} retry={refresh} skeleton={skeleton(5)}>
      {(all) =>
        all.length ? (
          <GrowingList
            items={all.filter(filter)}
            scrollRef={scrollRef}
            next={list.next}
            onEndReached={canGrow(list) ? loadMore : undefined}
            skeleton={skeleton(1)}
          >
            {children}
          </GrowingList>
        ) : (
          empty
        )
      }
    </LoadedView>
  );
}
