import type { ReactNode } from "react";
import { canGrow, type PagedList } from "@/core/paging";
import { GrowingList, type GrowingListProps } from "./GrowingList";
import { LoadedView } from "./LoadedView";

interface PagedListViewProps<T> extends Pick<GrowingListProps<T>, "keyOf" | "scrollRef" | "children"> {
  of: PagedList<T, unknown>;
  /** Asks for the list anew. */
  refresh: () => void;
  /** Asks for the following page. */
  loadMore: () => void;
  /** Stands for as many items as are on their way; a skeleton that fills the page takes no notice. */
  skeleton: (count: number) => ReactNode;
  /** Stands in place of a list that the server has answered with nothing. */
  empty: ReactNode;
  /** Leaves out what has no place in the list. */
  filter?: (item: T) => boolean;
}

/** A list that grows page by page, from its first request to its end. */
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
          <GrowingList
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
