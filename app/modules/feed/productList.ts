import type { Work } from "@/core/bloc";
import { equal } from "@/core/equal";
import { addPage, noPages, type Pages } from "@/core/paging";
import type { ProductModel } from "../product/product.model";

/** The products found so far for one query, whatever a bloc asks with. */
export interface ProductList<Q> extends Pages<ProductModel> {
  readonly query: Q | null;
  /** "first" while the list begins anew and a skeleton stands in its place. */
  readonly loading: "first" | "more" | null;
}

export const noProducts: ProductList<never> = { ...noPages, query: null, loading: null };

export interface ProductPage {
  readonly products: readonly ProductModel[];
  readonly isLast: boolean;
}
type Ask<Q> = (page: number, query: Q, signal: AbortSignal) => Promise<ProductPage>;

/** A bloc's state with such a list. */
interface HoldsProducts<Q, S> {
  readonly products: ProductList<Q>;
  copyWith(changes: { readonly products: ProductList<Q> }): S;
}

/**
 * What the handlers of a bloc do to its list of products. They share a group, so that a new query ends the page still on
 * its way, and a scroll asks for a page once:
 *
 *     readonly #products = productList(this, getFeedsProducts);
 *     protected readonly handlers = this.define({
 *       search: latest(({ words }, work) => this.#products.load({ words }, work), { group: "products" }),
 *       refresh: latest((_, work) => this.#products.refresh(work), { group: "products" }),
 *       loadMore: droppable((_, work) => this.#products.loadMore(work), { group: "products" }),
 *     });
 */
export function productList<Q, S extends HoldsProducts<Q, S>>(bloc: { readonly state: S }, ask: Ask<Q>) {
  const show = ({ emit }: Work<S>, changes: Partial<ProductList<Q>>) =>
    emit(bloc.state.copyWith({ products: { ...bloc.state.products, ...changes } }));

  const add = async (page: number, query: Q, work: Work<S>) => {
    try {
      const { products, isLast } = await ask(page, query, work.signal);
      const pages = addPage(bloc.state.products, page, products);
      show(work, { ...pages, hasReachedMax: pages.hasReachedMax || isLast });
    } finally {
      show(work, { loading: null });
    }
  };

  /** When it fails, the products of the same query stay; those of another one have gone. */
  const load = (query: Q, work: Work<S>): Promise<void> => {
    const kept = equal(query, bloc.state.products.query) ? {} : noPages;
    show(work, { ...kept, query, loading: "first" });
    return add(1, query, work);
  };

  return {
    load,
    /** The same query again. */
    async refresh(work: Work<S>) {
      const { query } = bloc.state.products;
      if (query !== null) await load(query, work);
    },
    /** The next page, unless there is none. An empty list is for a refresh to fill. */
    async loadMore(work: Work<S>) {
      const { query, items, page, hasReachedMax } = bloc.state.products;
      if (query === null || !items.length || hasReachedMax) return;
      show(work, { loading: "more" });
      await add(page + 1, query, work);
    },
  };
}
