/*
 * Serves the home page: banners, news, product collections, price ranges and auctions. The
 * collections and price ranges come from the `sections` table, from which one route per entry is
 * registered. Product lists are computed from the world at each request, while banners and news
 * are built once when the module loads. Auctions are picked by `auctions`, which compares the end
 * of bidding with the current time.
 */
import { type Api, type ApiCall, ok, page } from "../api";
import { oneOf, optional, whole } from "../contract";
import { bannersJson } from "../records/banner";
import { productRow } from "../records/product";
import type { Product } from "../world/products";
import { type ProductSearch, searchProducts } from "../world/search";
import { DAY, timeText } from "../world/time";

/** Product lists on the home page: collections and price ranges. */
const sections: Record<string, ProductSearch & { categories?: number[] }> = {
  laptopcollection: { category: 7 },
  pcpartcollection: { category: 8 },
  phonecollection: { category: 6 },
  hobbiescollection: { categories: [3, 4, 9, 10, 16] },
  under20: { min: 10_000_000, max: 20_000_000 },
  under10: { min: 5_000_000, max: 10_000_000 },
  under5: { min: 1_000_000, max: 5_000_000 },
  under1: { min: 500_000, max: 1_000_000 },
  underhalf: { max: 500_000 },
};

export function homeRoutes(api: Api) {
  api.get("/home/banner", () => ok(banners));

  // The news is hidden by default (`show`), because its panel would cover the main screen until the user closes it.
  api.get("/home/whats_new", () => ok(whatsNew));

  // `categories` is taken out of the search because it is applied separately below; the rest is
  // passed to `searchProducts` as it is.
  for (const [name, { categories, ...search }] of Object.entries(sections)) {
    api.get(`/home/${name}`, { query: { page: whole } }, (c, asked) => {
      const found = searchProducts(c.var.world.products.values(), { ...search, stock: "ready" });
      // Compares the parent of a product's category: for `hobbiescollection` a category under
      // parent 9 is kept. A category without a parent counts as 0, which is in none of the lists.
      // Sections without `categories` keep everything found.
      const shown = found.filter(({ category }) => !categories || categories.includes(category.parent?.id ?? 0));
      return ok(page(shown, asked, productRow(c.var.world)));
    });
  }

  api.get("/home/mostrecent", (c) =>
    ok(searchProducts(c.var.world.products.values(), { stock: "ready" }).slice(0, 10).map(productRow(c.var.world))),
  );

  api.get("/home/related", { query: { category_id: whole } }, (c, { category_id: category }) => {
    const found = searchProducts(c.var.world.products.values(), { category, stock: "ready", order: "recommendation" });
    return ok(found.slice(0, 10).map(productRow(c.var.world)));
  });

  const snatch = { type: optional(oneOf("recent", "soon")), limit: optional(whole) };
  api.get("/home/snatch", { query: snatch }, (c, { type, limit }) => {
    // Running auctions arrive with the soonest end first, which is the order for `soon` and for a
    // missing `type`.
    const ending = auctions(c, (endsAt, now) => endsAt > now);
    if (type === "recent") ending.sort((one, other) => startOf(other) - startOf(one));
    // Without a limit, `slice(0, undefined)` returns the whole list.
    return ok(ending.slice(0, limit).map(productRow(c.var.world)));
  });

  api.get("/home/snatch/ended", (c) => {
    // `auctions` sorts by the earliest end, so reversing puts the auction that ended last at the
    // top. One that ends exactly now belongs here and not to the running ones.
    const ended = auctions(c, (endsAt, now) => endsAt <= now).reverse();
    return ok(ended.map(productRow(c.var.world)));
  });
}

/** Sold products that are or were open to bids, sorted by the end of their bidding. */
function auctions(c: ApiCall, isWanted: (endsAt: number, now: number) => boolean): Product[] {
  // Read once, so that all products are compared with the same moment.
  const now = Date.now();
  return [...c.var.world.products.values()]
    .filter(({ bidding }) => bidding && isWanted(bidding.endsAt, now))
    .sort((one, other) => endOf(one) - endOf(other));
}

/**
 * The fallback of 0 here and below satisfies the types; `auctions` has already dropped products
 * without bidding.
 */
const startOf = ({ bidding }: Product) => bidding?.startsAt ?? 0;
const endOf = ({ bidding }: Product) => bidding?.endsAt ?? 0;

/**
 * Declared after the routes that use it, which works because the handlers read it only when a
 * request arrives.
 */
const banners = bannersJson("home", [
  { title: "Pekan Kartu Koleksi", desc: "Diskon hingga 30%", motif: "cards" },
  { title: "Konsol Impian", desc: "Cicilan tanpa bunga", motif: "console" },
  { title: "Titip Jual Gratis", desc: "Fee 0% minggu ini", motif: "bear" },
  { title: "Giveaway Velunda", desc: "Ikuti dan menangkan", motif: "controller", type: "giveaway" },
]);

/**
 * The dates are computed when the module loads, so they stay the same until the next start.
 */
const whatsNew = {
  id: 1,
  version: "1.0.0",
  show: false,
  text: "<p><strong>Pencarian lebih cepat</strong></p><p>Temukan kartu, figur, dan konsol incaranmu dengan filter kota dan harga.</p><p><strong>Tikung barang</strong></p><p>Barang sudah terjual? Kamu masih punya kesempatan.</p>",
  created_at: timeText(Date.now() - 3 * DAY),
  updated_at: timeText(Date.now() - 3 * DAY),
  deleted_at: null,
  image: [
    "/kabar/cards/Cari%20lebih%20cepat/Filter%20kota%20dan%20harga.svg",
    "/kabar/dice/Tikung%20barang/Masih%20ada%20kesempatan.svg",
  ],
};
