import { type Api, ok, refuse } from "../api";
import { flag, optional, whole } from "../contract";
import { saleOf } from "../sale";

const line = { product_id: whole, product_variant_id: optional(whole), qty: optional(whole), is_checked: flag };

export function cartRoutes(api: Api) {
  // Without a quantity, as many as one must buy at least.
  api.post("/cart", { form: line }, (c, { product_id, product_variant_id, qty }) => {
    const { user, product, variant, stock } = saleOf(c, product_id, product_variant_id);
    if (product.game) return refuse(422, "Akun dan item game hanya bisa dibeli langsung.");

    const { cart } = c.var.world;
    const before = cart.find((one) => one.user === user && one.product === product && one.variant === variant);
    const quantity = (before?.quantity ?? 0) + (qty ?? product.minimumBuy);
    if (quantity > stock) return refuse(422, "Jumlah di keranjang sudah mencapai stok yang tersedia.");
    if (before) before.quantity = quantity;
    else cart.push({ user, product, variant, quantity });
    return ok(null, "Produk berhasil ditambahkan ke keranjang.");
  });
}
