import { type Api, type ApiCall, ok, refuse } from "../api";
import { byStore, linesWith, ownLines } from "../cartLines";
import { flag, type Kind, numbers, optional, whole } from "../contract";
import { cartJson } from "../records/cart";
import { checkQuantity, saleOf } from "../sale";

/** A quantity. The app sends the text "null" for a quantity that it doesn't know. */
const quantity: Kind<number | null> = {
  read: (sent, fault, isJson) => (sent === "null" ? null : whole.read(sent, fault, isJson)),
};
const change = { product_id: whole, product_variant_id: optional(whole), is_checked: flag, qty: optional(quantity) };

export function cartRoutes(api: Api) {
  api.get("/cart", (c) => ok(byStore(ownLines(c)).map((lines) => cartJson(c.var.world, lines))));

  // With `qty`, the cart line gets exactly this many pieces, or keeps its quantity if `qty` is "null". Without `qty`,
  // the product's minimum quantity is added.
  api.post("/cart", { form: change }, (c, { product_id, product_variant_id, is_checked: isChecked, qty }) => {
    const { stock, ...goods } = saleOf(c, product_id, product_variant_id);
    const { product, variant } = goods;
    if (product.game) return refuse(422, "Akun dan item game tidak bisa masuk keranjang. Pakai Beli Sekarang ya.");

    const { cart } = c.var.world;
    const line = ownLines(c).find((one) => one.product === product && one.variant === variant);
    const pieces = line?.quantity ?? 0;
    if (qty === undefined && pieces + product.minimumBuy > stock) {
      return refuse(422, "Jumlah di keranjang sudah mencapai stok yang tersedia.");
    }
    const quantity = qty === undefined ? pieces + product.minimumBuy : (qty ?? pieces);
    // A line can still be selected if fewer pieces are left than it contains, as long as its quantity doesn't change.
    if (quantity !== pieces) checkQuantity(goods, quantity);
    if (line) Object.assign(line, { quantity, isChecked });
    else cart.push({ ...goods, id: Math.max(0, ...cart.map(({ id }) => id)) + 1, quantity, isChecked });
    return ok(null, "Produk berhasil ditambahkan ke keranjang.");
  });

  api.post("/cart/choice/multiple", { form: { cart_id: numbers, is_checked: flag } }, (c, { cart_id, is_checked }) => {
    for (const line of linesWith(c, cart_id)) line.isChecked = is_checked;
    return ok();
  });

  api.post("/cart/destroy/multiple", { form: { cart_id: numbers } }, (c, { cart_id }) => remove(c, cart_id));
  api.delete("/cart/:id", (c) => remove(c, [Number(c.req.param("id"))]));
}

function remove(c: ApiCall, ids: readonly number[]) {
  const removed = linesWith(c, ids);
  c.var.world.cart = c.var.world.cart.filter((line) => !removed.includes(line));
  return ok(null, "Produk berhasil dihapus.");
}
