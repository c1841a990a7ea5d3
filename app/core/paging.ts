import { type ApiResponse, nullIfGone } from "./api";
import type { Work } from "./bloc";
import { equal } from "./equal";
import {
  type Failed,
  failed,
  failureOf,
  isLoading,
  type Loaded,
  type There,
  there,
  type Waiting,
  waiting,
} from "./loaded";
import { type Codec, int, list, model, record } from "./record";

/** One page of results, as the API sends it: `(await apiGet(…)).data(BaseListModel(ProductModel))`. */
export const BaseListModel = <T>(item: Codec<T>) =>
  record("BaseListModel", {
    currentPage: int({ or: 0 }),
    from: int({ or: 0 }),
    lastPage: int({ or: 0 }),
    perPage: int({ or: 0 }),
    to: int({ or: 0 }),
    total: int({ or: 0 }),
    data: list(item, { required: true }),
  });

/** One page of results, as a service returns it to `pagedList`. */
export interface ListPage<T> {
  readonly items: readonly T[];
  /** Also false if the server doesn't say which page is the last. The list then ends with the first empty page. */
  readonly isLast: boolean;
}

/**
 * Creates a function that reads a page of results: `const productPageOf = pageReader(BaseListModel(ProductModel))`. If
 * there are no results, the server may send null instead of a page.
 */
export function pageReader<T>(kind: Codec<{ readonly lastPage: number; readonly data: readonly T[] }>) {
  return (response: ApiResponse | null, page: number): ListPage<T> => {
    const found = response?.data(model(kind));
    if (!found) return { items: [], isLast: true };
    return { items: found.data, isLast: found.lastPage > 0 && page >= found.lastPage };
  };
}

/** A list that is loaded page by page, together with the query that it answers. */
export type PagedList<T, Q = true> = Loaded<readonly T[]> & Paging<Q>;

interface Paging<Q> {
  /** Null before the first request. */
  readonly query: Q | null;
  /** The number of the last loaded page. */
  readonly page: number;
  readonly hasReachedMax: boolean;
  /** The state of the request for the following page; null if there is no such request. */
  readonly next: Waiting | Failed | null;
}

const unasked = { query: null, page: 0, hasReachedMax: false, next: null };
export const noList: PagedList<never, never> = { ...waiting, ...unasked };

/** Whether the next page of a loaded list can be requested. It can't while the pages so far are being reloaded. */
export const canGrow = (list: PagedList<unknown, unknown>) => !list.hasReachedMax && !isLoading(list);

/** A bloc's state that has a paged list in one of its fields. */
type Holder<F extends string, T, Q, S> = { readonly [N in F]: PagedList<T, Q> } & {
  copyWith(changes: { readonly [N in F]?: PagedList<T, Q> }): S;
};

/**
 * Returns the functions by which a bloc's handlers load a paged list. Put the handlers into one group: a new query then
 * aborts the request for a further page, and scrolling requests each page only once:
 *
 *     readonly #products = pagedList(this, "products", getFeedsProducts);
 *     protected readonly handlers = this.define({
 *       search: latest(({ words }, work) => this.#products.load({ words }, work), { group: "products" }),
 *       refresh: latest((_, work) => this.#products.refresh(work), { group: "products" }),
 *       loadMore: droppable((_, work) => this.#products.loadMore(work), { group: "products" }),
 *     });
 */
export function pagedList<F extends string, T extends object, Q, S extends Holder<F, T, Q, S>>(
  bloc: { readonly state: S },
  field: F,
  ask: (page: number, query: Q, signal: AbortSignal) => Promise<ListPage<T>>,
  idOf: (item: T) => unknown = (item) => ("id" in item && item.id) || item,
) {
  const show = ({ emit }: Work<S>, next: PagedList<T, Q>) =>
    emit(bloc.state.copyWith({ [field]: next } as { readonly [N in F]: PagedList<T, Q> }));

  /** Requests several pages. A page that is gone (`isGone`) counts as an empty last page. */
  const askFor = (pages: readonly number[], query: Q, { signal }: Work<S>): Promise<readonly ListPage<T>[]> =>
    Promise.all(pages.map(async (page) => (await nullIfGone(ask(page, query, signal))) ?? { items: [], isLast: true }));

  /**
   * Loads a query from its first page. If it is the same query as before, the old results stay during the request, and
   * also if it fails. After such a failure, the app loads the list again by itself (`useRetry`). Unless the list is long,
   * it then keeps its length, so that the user keeps their scroll position.
   */
  const load = async (query: Q, work: Work<S>, count?: number) => {
    const anew = { ...unasked, query };
    const before = bloc.state[field];
    const isSame = equal(query, before.query);
    const isRetry = isSame && failureOf(before) !== null && before.page <= maxPagesCaughtUp;
    const pages = count ?? (isRetry ? Math.max(1, before.page) : 1);
    const showState = (state: Waiting | Failed) => {
      const last = bloc.state[field];
      const isKept = isSame && last.status === "there";
      show(work, isKept ? { ...last, renewal: state, next: null } : { ...state, ...anew });
    };
    showState(waiting);
    try {
      const numbers = Array.from({ length: pages }, (_, index) => index + 1);
      const found = await askFor(numbers, query, work);
      const items = found.flatMap((page) => page.items);
      const hasReachedMax = found.some((page) => page.isLast || !page.items.length);
      show(work, { ...there(withoutDuplicates(items, idOf)), ...anew, page: pages, hasReachedMax });
    } catch (error) {
      showState(failed(error));
      throw error;
    }
  };

  /** Loads the following page, if there is one. */
  const loadMore = async (work: Work<S>) => {
    const change = (changes: (last: There<readonly T[]> & Paging<Q>) => Partial<There<readonly T[]> & Paging<Q>>) => {
      const last = bloc.state[field];
      if (last.status === "there") show(work, { ...last, ...changes(last) });
    };
    const { status, query, page, hasReachedMax } = bloc.state[field];
    if (status !== "there" || query === null || hasReachedMax) return;
    change(() => ({ next: waiting }));
    try {
      const [found] = await askFor([page + 1], query, work);
      const items = found?.items ?? [];
      change(({ value }) => ({
        value: withoutDuplicates([...value, ...items], idOf),
        page: page + 1,
        hasReachedMax: !!found?.isLast || !items.length,
        next: null,
      }));
    } catch (error) {
      change(() => ({ next: failed(error) }));
      throw error;
    }
  };

  return {
    load,
    loadMore,
    /** Repeats the last query, and shows only its first page, except after a failure. */
    async refresh(work: Work<S>) {
      const { query } = bloc.state[field];
      if (query !== null) await load(query, work);
    },
    /**
     * Repeats the last query for all pages that are loaded, for example after an item has changed. The list keeps its
     * length, so that the user keeps their scroll position.
     */
    async renew(work: Work<S>) {
      const { query, page } = bloc.state[field];
      if (query !== null) await load(query, work, Math.max(1, page));
    },
    /**
     * Like `renew`, after one item was added on top of the list (`gone` is null) or removed from it (`gone` is its id),
     * but with fewer requests where possible: the server would soon refuse them if every tap reloaded a long list. A
     * new item is on the first page, so only this page is loaded. After a removal, later items move up by one place,
     * and pages loaded in the meantime lack an item. Therefore, all pages from `since` on are loaded again, and at
     * least the last two. `since` is the last page that was loaded before the removal.
     */
    async renewForOne(work: Work<S>, { gone, since }: { gone: unknown; since: number }) {
      const last = bloc.state[field];
      const { query, page } = last;
      if (last.status !== "there" || query === null) return this.renew(work);
      const others = last.value.filter((item) => idOf(item) !== gone);
      const isKnown = gone === null || others.length < last.value.length;
      if (last.renewal || page < 3 || !isKnown) {
        // the item is removed from the list even if the reload fails
        show(work, { ...last, value: others });
        return this.renew(work);
      }
      const showState = (renewal: Waiting | Failed | null, value: readonly T[] = others) =>
        show(work, { ...last, value, renewal, next: null });
      showState(waiting);
      try {
        const first = Math.max(1, Math.min(since, page - 1));
        const moved = Array.from({ length: page - first + 1 }, (_, index) => first + index);
        const pages = await askFor(gone === null ? [1] : moved, query, work);
        const found = pages.flatMap(({ items }) => items);
        const known = new Set(found.map(idOf));
        const rest = others.filter((item) => !known.has(idOf(item)));
        showState(null, withoutDuplicates(gone === null ? [...found, ...rest] : [...rest, ...found], idOf));
      } catch (error) {
        showState(failed(error));
        throw error;
      }
    },
    /** Like `renew`, but does nothing for a list of more than four pages. The user can still pull the list down. */
    async catchUp(work: Work<S>) {
      if (bloc.state[field].page <= maxPagesCaughtUp) await this.renew(work);
    },
  };
}

const maxPagesCaughtUp = 4;

/** Removes duplicates. An item appears twice if it moved to the next page of results while the user was scrolling. */
function withoutDuplicates<T>(items: readonly T[], idOf: (item: T) => unknown): readonly T[] {
  const seen = new Set<unknown>();
  return items.filter((item) => {
    const id = idOf(item);
    const isFirst = !seen.has(id);
    seen.add(id);
    return isFirst;
  });
}
