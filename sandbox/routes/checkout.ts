import { type Api, type ApiCall, ok, refuse } from "../api";
import { flag, whole } from "../contract";
import { productDetail } from "../records/product";
import { userJson } from "../records/user";
import { saleOf } from "../sale";

export function checkoutRoutes(api: Api) {
  const purchase = { addressId: whole, qty: whole, is_wood_packing: flag };
  api.get("/order/snatch/checkout/:id/:variant?", { query: purchase }, (c, { addressId, qty }) => {
    const { id, variant } = c.req.param();
    const sale = saleOf(c, Number(id), variant === undefined ? undefined : Number(variant));
    const address = c.var.world.addresses.get(addressId);
    if (address?.user !== sale.user) return refuse(422, "Alamat pengiriman wajib dipilih.");
    if (qty < sale.product.minimumBuy) return refuse(422, `Minimal pembelian ${sale.product.minimumBuy} buah.`);
    if (qty > sale.stock) return refuse(422, "Jumlah melebihi stok yang tersedia.");
    return ok(checkout(c, sale));
  });

  api.get("/order/account-item/checkout/:id", { query: { qty: whole } }, (c) => {
    const sale = saleOf(c, Number(c.req.param("id")));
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
