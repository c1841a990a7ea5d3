import { type Api, member, named, ok, page, refuse } from "../api";
import { paging } from "../contract";
import { productDetail } from "../records/product";

export function wishlistRoutes(api: Api) {
  api.get("/wishlist", { query: paging }, (c, asked) => {
    const user = member(c);
    const { world } = c.var;
    const newestFirst = world.wishes.filter((wish) => wish.user === user).reverse();
    return ok(
      page(newestFirst, asked, ({ product, variant = null }) => ({
        product: productDetail(world, product, user),
        product_variant_id: variant,
      })),
    );
  });

  // The same call adds and removes.
  api.post("/wishlist/:id/:variant?", (c) => {
    const user = member(c);
    const { world } = c.var;
    const product = named(c, world.products, "Produk tidak ditemukan.");
    const variant = c.req.param("variant") === undefined ? undefined : Number(c.req.param("variant"));
    if (variant && !product.variants?.combinations.some(({ id }) => id === variant)) {
      return refuse(422, "Varian produk tidak ditemukan.");
    }
    const others = world.wishes.filter(
      (wish) => wish.user !== user || wish.product !== product || wish.variant !== variant,
    );
    const isNew = others.length === world.wishes.length;
    world.wishes = isNew ? [...others, { user, product, variant }] : others;
    return ok(null, isNew ? "Produk ditambahkan ke wishlist." : "Produk dihapus dari wishlist.");
  });
}
