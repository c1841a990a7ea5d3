/*
 * Serves store pages and lets sellers manage showcases, which are named sets of their own
 * products. Public routes look a store or showcase up by the id in the path, while changes go
 * through `ownStore` and `ownShowcase`, which throw for anyone but the owner. Products are linked
 * to a store by object and not by id, so `productsOf` and `showcasesOf` filter the world's maps on
 * each request. A certified store's page also gets `homeJson`, built from those same two lists.
 */
import { type Api, type ApiCall, member, named, ok, page, Refusal, refuse, visitor } from "../api";
import { file, flag, list, optional, paging, text, whole } from "../contract";
import { productRow } from "../records/product";
import { showcaseJson } from "../records/showcase";
import { ownStoreJson, storeJson } from "../records/store";
import { keepUpload } from "../uploads";
import type { Product } from "../world/products";
import type { Showcase } from "../world/showcases";
import { storeExamples } from "../world/storeExamples";
import type { Store } from "../world/stores";
import { storeOf, type World } from "../world/world";

export function storeRoutes(api: Api) {
  api.get("/store", (c) => ok(ownStoreJson(c.var.world, ownStore(c))));

  api.get("/feed/certified/detail/:id", (c) => {
    const { world } = c.var;
    const store = named(c, world.stores, "Toko tidak ditemukan.");
    // For a store that isn't certified a falsy value is spread, which adds no fields.
    return ok({ ...storeJson(world, store), ...(store.isCertified && homeJson(world, store)) });
  });

  api.get("/storefront/list/product", { query: { page: whole } }, (c, asked) => {
    const own = productsOf(c.var.world, ownStore(c));
    return ok(page(own, asked, productRow(c.var.world, member(c))));
  });
  api.get(
    "/storefront/detail/:id",
    { query: { paginate: optional(whole), curated: optional(flag) } },
    (c, { paginate }) => {
      const { world } = c.var;
      const showcase = named(c, world.showcases, "Etalase tidak ditemukan.");
      // The set keeps the order in which products were added. `paginate` cuts off the list after
      // that many, and without it all products are returned.
      const products = [...showcase.products].slice(0, paginate);
      return ok({ ...showcaseJson(showcase), product: products.map(productRow(world, visitor(c))) });
    },
  );
  api.get("/storefront/:id", { query: paging }, (c, asked) => {
    const store = named(c, c.var.world.stores, "Toko tidak ditemukan.");
    return ok(page(showcasesOf(c.var.world, store), asked, showcaseJson));
  });

  const form = { name: text, product_id: optional(list(whole)), image_path: optional(file) };
  api.post("/storefront", { form }, (c, { name, product_id, image_path }) => {
    const { world } = c.var;
    const store = ownStore(c);
    // A new showcase must have a picture. The form leaves it optional because the route for
    // changes shares it, and keeps the old picture if none is sent.
    if (!image_path) return refuse(422, "Tambahkan foto etalase dulu ya.");
    // One more than the highest id in use: 1, 2 and 5 give 6. The 0 makes the first showcase start
    // at 1, since `Math.max` of nothing is minus infinity.
    const id = Math.max(0, ...world.showcases.keys()) + 1;
    const picture = keepUpload(world, image_path);
    const products = chosenProducts(world, store, product_id);
    world.showcases.set(id, { id, store, name, picture, products, createdAt: Date.now() });
    return ok(null, "Etalase berhasil ditambahkan.");
  });
  api.post("/storefront/:id", { form }, (c, { name, product_id, image_path }) => {
    const { world } = c.var;
    const showcase = ownShowcase(c);
    showcase.name = name;
    // Replaces the whole selection, so a request without `product_id` empties the showcase.
    showcase.products = chosenProducts(world, showcase.store, product_id);
    if (image_path) showcase.picture = keepUpload(world, image_path);
    return ok(null, "Etalase berhasil disimpan.");
  });
  api.delete("/storefront/:id", (c) => {
    // `ownShowcase` throws before anything is deleted if the showcase belongs to another store.
    c.var.world.showcases.delete(ownShowcase(c).id);
    return ok(null, "Etalase berhasil dihapus.");
  });
}

/**
 * Throws instead of returning undefined, so that callers can use the store without a check of
 * their own.
 */
function ownStore(c: ApiCall): Store {
  const store = storeOf(c.var.world, member(c));
  if (store) return store;
  throw new Refusal(404, "Kamu belum punya toko.");
}

/**
 * A member without a store is turned away before the showcase is looked up, and one with another
 * store gets 403.
 */
function ownShowcase(c: ApiCall): Showcase {
  const store = ownStore(c);
  const showcase = named(c, c.var.world.showcases, "Etalase tidak ditemukan.");
  if (showcase.store === store) return showcase;
  throw new Refusal(403, "Etalase ini bukan milikmu.");
}

const productsOf = ({ products }: World, store: Store) =>
  [...products.values()].filter((product) => product.store === store);

/**
 * Starts from the store's own products, so ids of other stores' products or unknown ids drop out
 * silently, and duplicates count once. The result follows the order of the world's products and
 * not that of `ids`.
 */
function chosenProducts(world: World, store: Store, ids: readonly number[] = []): Set<Product> {
  return new Set(productsOf(world, store).filter(({ id }) => ids.includes(id)));
}

/** Returns the store's showcases, the newest first. */
const showcasesOf = ({ showcases }: World, store: Store) =>
  [...showcases.values()]
    .filter((showcase) => showcase.store === store)
    .sort((one, other) => other.createdAt - one.createdAt);

/** The bestseller and the banners on a certified store's first tab, and their order. */
function homeJson(world: World, store: Store) {
  // Sold-out products are left out, so they can be neither the bestseller nor the newest arrival.
  const products = productsOf(world, store).filter(({ stock }) => stock);
  // `toSorted` copies the list. If it is empty, `best` is undefined, and so is `latest` below.
  const [best] = products.toSorted((one, other) => other.sold - one.sold);
  const [showcase] = showcasesOf(world, store);
  const [latest] = products.toSorted((one, other) => other.approvedAt - one.approvedAt);
  // Ids are unique across stores as long as the banner's number is a single digit: store 7 gets 71
  // and 72. Both names are encoded because they become parts of the path.
  const banner = (id: number, words: string, action_target: object) => ({
    id: store.id * 10 + id,
    store_id: store.id,
    action_target,
    image_path: `/banner-toko/${id === 1 ? "cards" : "controller"}/${encodeURIComponent(store.name)}/${encodeURIComponent(words)}.svg`,
  });
  // A store without showcases or without products in stock simply has fewer banners, because
  // `filter(Boolean)` removes the missing ones.
  return {
    product_best_seller: best && productRow(world)(best),
    banners: [
      showcase && banner(1, `Etalase ${showcase.name}`, { storefront_id: showcase.id }),
      latest && banner(2, "Baru datang", { product_id: latest.id }),
    ].filter(Boolean),
    section_order: store.id === storeExamples.vast ? ["banner", "top-selling"] : [],
  };
}
