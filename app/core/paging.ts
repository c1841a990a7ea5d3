import { int, type Kind, list, record } from "./record";

/** One page of a list, as the API sends it: `(await apiGet(…)).data(BaseListModel(ProductModel))`. */
export const BaseListModel = <T>(item: Kind<T>) =>
  record("BaseListModel", {
    currentPage: int({ or: 0 }),
    from: int({ or: 0 }),
    lastPage: int({ or: 0 }),
    perPage: int({ or: 0 }),
    to: int({ or: 0 }),
    total: int({ or: 0 }),
    data: list(item, { required: true }),
  });

/**
 * What a paged list holds so far. The kernel keeps its pages apart: with both handlers in one group, a new query ends
 * the page still on its way, and a scroll asks for a page once.
 *
 *     started: latest(loadFirstPage, { group: "list" }),
 *     loadMore: droppable(loadNextPage, { group: "list" }),
 */
export interface Pages<T> {
  readonly items: readonly T[];
  /** The last page that held something. A failed page is asked for again. */
  readonly page: number;
  readonly hasReachedMax: boolean;
}

export const noPages: Pages<never> = { items: [], page: 0, hasReachedMax: false };

/** The first page replaces the list, a further one extends it, an empty one ends it. */
export function addPage<T>(pages: Pages<T>, page: number, items: readonly T[]): Pages<T> {
  const before = page === 1 ? [] : pages.items;
  if (!items.length) return { items: before, page: page === 1 ? 1 : pages.page, hasReachedMax: true };
  return { items: [...before, ...items], page, hasReachedMax: false };
}
