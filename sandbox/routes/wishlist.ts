/*
 * Lists a member's wishes and switches single wishes on and off. All members share `world.wishes`,
 * so each call picks out the caller's own by `user`.
 */
import { type Api, member, named, ok, page, refuse } from "../api";
import { paging } from "../contract";
import { productDetail } from "../records/product";

export function wishlistRoutes(api: Api) {
  api.get("/wishlist", { query: paging }, (c, asked) => {
    const user = member(c);
    const { world } = c.var;
    // `filter` makes a new list, so reversing it leaves the order of the world's list alone.
    const newestFirst = world.wishes.filter((wish) => wish.user === user).reverse();
    return ok(
      page(newestFirst, asked, ({ product, variant = null }) => ({
        product: productDetail(world, product, user),
        product_variant_id: variant,
      })),
    );
  });

  // The same call adds and removes a wish. Wishes for products that no longer exist can still be removed.
  api.post("/wishlist/:id/:variant?", (c) => {
    const user = member(c);
    const { world } = c.var;
    const id = Number(c.req.param("id"));
    // A missing variant must stay undefined. `Number` would make it NaN, which equals nothing, so
    // such a wish could never be found again.
    const variant = c.req.param("variant") === undefined ? undefined : Number(c.req.param("variant"));
    const others = world.wishes.filter(
      (wish) => wish.user !== user || wish.product.id !== id || wish.variant !== variant,
    );
    // A shorter list means that the wish existed and has now been taken out.
    if (others.length < world.wishes.length) {
      world.wishes = others;
      return ok(null, "Produk dihapus dari wishlist.");
    }
    const product = named(c, world.products, "Produk tidak ditemukan.");
    if (variant && !product.variants?.combinations.some((one) => one.id === variant)) {
      return refuse(422, "Varian produk tidak ditemukan.");
    }
    world.wishes = [...others, { user, product, variant }];
    return ok(null, "Produk ditambahkan ke wishlist.");
  });
}
