/*
 * Serves the product feed, its search statistics and the pages of single products. List requests
 * are turned into a `ProductSearch`, which `products` runs on the world's products before it cuts
 * out a page and renders the rows for the viewer. Requests for one product go through
 * `advertised`, which also finds products that are no longer on sale. Opening a product raises its
 * views, and for members it also updates `world.seen`, from which the list of last seen products
 * is read.
 */
import { type Api, type ApiCall, member, named, ok, page, visitor } from "../api";
import { type Given, paging } from "../contract";
import { certifiedQuery, productQuery, readProductSearch } from "../productQuery";
import { productDetail, productRow, variantsJson } from "../records/product";
import { storeJson } from "../records/store";
import type { Product } from "../world/products";
import { type City, cities } from "../world/regions";
import { type ProductSearch, searchProducts } from "../world/search";
import type { Store } from "../world/stores";
import type { User } from "../world/users";
import type { World } from "../world/world";

export function feedRoutes(api: Api) {
  api.get("/feed", { query: productQuery }, (c, asked) => {
    // Counts a search only with its first page, so that scrolling through the results doesn't
    // count it again. A missing page number means the first page.
    if (asked.search && (asked.page ?? 1) === 1) countSearch(c.var.world, asked.search);
    return products(c, readProductSearch(asked), asked);
  });

  api.get("/feed/explore", { query: paging }, (c, asked) =>
    products(c, { order: "recommendation", stock: "ready" }, asked),
  );

  // The marketplace doesn't remember which products guests have opened.
  api.get("/feed/last_seen", (c) => {
    const user = visitor(c);
    // A set keeps the order of insertion, so the latest product is at the end. The spread makes a
    // copy, because `reverse` would otherwise need to change what is stored.
    const seen = (user && c.var.world.seen.get(user)) ?? [];
    return ok(page([...seen].reverse(), {}, productRow(c.var.world, user)));
  });

  api.get("/feed/search/most", (c) => {
    // Words with equal counts stay in the order in which they were first searched, because the
    // sort is stable. The `id` below is just the rank, so it can change between calls.
    const most = [...c.var.world.searches].sort(([, one], [, other]) => other - one).slice(0, 8);
    return ok(most.map(([name, total], index) => ({ id: index + 1, name, total })));
  });

  // The first six provinces go here and the rest to the next path, so both must use the same
  // sorting to show each province once.
  api.get("/feed/search_top_by_location", (c) => ok(provinceTiles(c.var.world).slice(0, 6)));
  api.get("/feed/search_other_by_location", (c) => ok(provinceTiles(c.var.world).slice(6)));

  // One path serves two lists: with `type=feed` products of certified stores, otherwise the stores themselves.
  api.get("/feed/certified", { query: certifiedQuery }, (c, { type, ...asked }) => {
    const search = readProductSearch(asked);
    // `isCertified` comes after the spread so that nothing in the search can override it.
    if (type === "feed") return products(c, { ...search, isCertified: true }, asked);
    // `filter` returns a new array, which `sortStores` may then sort in place.
    const stores = [...c.var.world.stores.values()].filter(({ isCertified }) => isCertified);
    return ok(page(sortStores(stores, search), asked, (store) => storeJson(c.var.world, store)));
  });

  api.get("/feed/certified/:id{[0-9]+}", { query: certifiedQuery }, (c, { type: _, ...asked }) =>
    products(c, { ...readProductSearch(asked), store: Number(c.req.param("id")) }, asked),
  );

  api.get("/feed/public/:id{-?[0-9]+}", (c) => {
    const product = openedProduct(c);
    return ok(advertisement(c.var.world, product));
  });

  // The pattern takes only numbers, which keeps paths such as `/feed/explore` from being read as
  // an id.
  api.get("/feed/:id{-?[0-9]+}", (c) => {
    // Has to come before `openedProduct`: a guest is refused here, before the view is counted.
    const user = member(c);
    const product = openedProduct(c);
    const seen = c.var.world.seen.get(user) ?? new Set();
    // Adding a value that a set already holds doesn't move it, so it is deleted first. Opening 5,
    // 9, 5, 12 leaves 9, 5, 12.
    seen.delete(product);
    c.var.world.seen.set(user, seen.add(product));
    return ok(advertisement(c.var.world, product, user));
  });

  api.get("/feed/:id{[0-9]+}/product-variant", (c) => {
    const { title, variants } = advertised(c);
    const user = visitor(c);
    // Wishes for a product as a whole are left out, as only chosen variants can be marked.
    const wished = c.var.world.wishes.filter((wish) => wish.user === user && wish.variant);
    return ok(
      variants
        ? variantsJson(variants, title, new Set(wished.map(({ variant = 0 }) => variant)))
        : { variants: [], product_variants: [] },
    );
  });
}

interface Asked extends Given<{ query: typeof paging }> {
  storefront?: number;
}
function products(c: ApiCall, search: ProductSearch, { storefront, ...asked }: Asked): Response {
  // An unknown storefront gives an empty set, not `undefined`, which stands for a search without a
  // storefront.
  const showcase = storefront ? (c.var.world.showcases.get(storefront)?.products ?? new Set<Product>()) : undefined;
  const found = searchProducts(c.var.world.products.values(), { ...search, showcase });
  return ok(page(found, asked, productRow(c.var.world, visitor(c))));
}

/**
 * Raises the view count as a side effect. Callers that only need the product, such as the variants
 * route, use `advertised` directly.
 */
function openedProduct(c: ApiCall): Product {
  const product = advertised(c);
  product.views += 1;
  return product;
}

/**
 * Returns the product with the id in the path. Products whose time on sale is over, or that were sold elsewhere, can
 * still be viewed, but not bought.
 */
export function advertised(c: ApiCall): Product {
  const { consignments, products } = c.var.world;
  // Consignments are looked up first, because a product that is over may be missing from
  // `products`.
  const past = consignments.get(Number(c.req.param("id")));
  const isOver = past?.status === "inactive" || past?.soldElsewhereAt;
  return isOver ? past.product : named(c, products, "Produk tidak ditemukan.");
}
function advertisement(world: World, product: Product, user?: User) {
  const detail = productDetail(world, product, user);
  // A product that has left the sale is shown with a stock of 0. The detail is copied, so the
  // product itself keeps its stock.
  return world.products.has(product.id) ? detail : { ...detail, stock: 0 };
}

function countSearch({ searches }: World, words: string) {
  // " PS5 " and "ps5" count as the same term, and a search of blanks isn't counted.
  const term = words.trim().toLowerCase();
  if (term) searches.set(term, (searches.get(term) ?? 0) + 1);
}

/**
 * Sorts the given array in place. Without an order the newest stores come first; orders not named
 * here fall back to the rating, then to the number of reviews.
 */
function sortStores(stores: Store[], { order }: ProductSearch): Store[] {
  return stores.sort((one, other) => {
    if (order === "alphabetically") return one.name.localeCompare(other.name, "id");
    if (order === "newest" || !order) return other.openedAt - one.openedAt;
    return other.rating - one.rating || other.reviews - one.reviews;
  });
}

/** The provinces with products on sale, starting with the one that has the most. */
function provinceTiles(world: World) {
  // The keys are the province objects themselves, so cities of one province must share the same
  // object to be counted together.
  const totals = new Map<City["province"], number>();
  for (const { city, stock, isInStoreOnly } of world.products.values()) {
    // These conditions must agree with the feed's `filter=ready`, or a tile would promise a
    // different number than its search finds.
    if (stock && !isInStoreOnly) totals.set(city.province, (totals.get(city.province) ?? 0) + 1);
  }
  return [...totals]
    .sort(([, one], [, other]) => other - one)
    .map(([{ id, name }, total]) => ({
      province_id: id,
      name,
      banner_image: `/kota/${encodeURIComponent(name)}.svg`,
      total,
      city_id: [...cities.values()].filter(({ province }) => province.id === id).map((city) => city.id),
    }));
}
