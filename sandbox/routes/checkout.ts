import { type Api, type ApiCall, ok, refuse } from "../api";
import { productDetail } from "../records/product";
import { userJson } from "../records/user";
import { saleOf } from "../sale";

export function checkoutRoutes(api: Api) {
  api.get("/order/snatch/checkout/:id/:variant?", (c) => {
    const sale = saleOf(c, c.req.param("id"), c.req.param("variant"));
    const quantity = Number(c.req.query("qty"));
    const address = c.var.world.addresses.get(Number(c.req.query("addressId")));
    if (address?.user !== sale.user) return refuse(422, "Alamat pengiriman wajib dipilih.");
    if (quantity < sale.product.minimumBuy) return refuse(422, `Minimal pembelian ${sale.product.minimumBuy} buah.`);
    if (quantity > sale.stock) return refuse(422, "Jumlah melebihi stok yang tersedia.");
    return ok(checkout(c, sale));
  });

  api.get("/order/account-item/checkout/:id", (c) => {
    const sale = saleOf(c, c.req.param("id"));
    return sale.product.game ? ok(checkout(c, sale)) : refuse(422, "Produk ini bukan akun atau item game.");
  });
}

/** What the app needs to know before it asks for the payment. */
function checkout(c: ApiCall, { user, product }: ReturnType<typeof saleOf>) {
  return {
    user: userJson(c.var.world, user),
    product: productDetail(c.var.world, product, user),
    shipping_method: [],
    payment_method: [],
    wooden_packing_fee: 0,
    latest_payment_method: null,
  };
}
