import { type Api, field, ok, refuse } from "../api";
import { saleOf } from "../sale";

export function cartRoutes(api: Api) {
  // Without a quantity, as many as one must buy at least.
  api.post("/cart", (c) => {
    const { user, product, variant, stock } = saleOf(c, field(c, "product_id"), field(c, "product_variant_id"));
    if (product.game) return refuse(422, "Akun dan item game hanya bisa dibeli langsung.");

    const { cart } = c.var.world;
    const line = cart.find((one) => one.user === user && one.product === product && one.variant === variant);
    const quantity = (line?.quantity ?? 0) + (Number(field(c, "qty")) || product.minimumBuy);
    if (quantity > stock) return refuse(422, "Jumlah di keranjang sudah mencapai stok yang tersedia.");
    if (line) line.quantity = quantity;
    else cart.push({ user, product, variant, quantity });
    return ok(null, "Produk berhasil ditambahkan ke keranjang.");
  });
}
