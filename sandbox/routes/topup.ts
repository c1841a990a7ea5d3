import { type Api, answer, member, ok, refuse } from "../api";
import { list, oneOf, optional, text } from "../contract";
import { order } from "../ordering";
import { type TopupCategory, topupImage } from "../world/topups";

const topupOrder = {
  payment_method: text,
  additional_data: optional(list(text)),
  is_using_balance: oneOf("true", "false"),
};

export function topupRoutes(api: Api) {
  const kinds = oneOf("topup", "voucher", "pulsa", "package");
  api.get("/voucher-topup", { query: { type: kinds } }, (c, { type }) => {
    const shown = c.var.world.topups.filter((category) => category.type === type);
    return ok(shown.map((category) => ({ ...categoryJson(category), products: [] })));
  });

  api.get("/voucher-topup/:slug", (c) => {
    const category = c.var.world.topups.find(({ slug }) => slug === c.req.param("slug"));
    if (!category) return refuse(404, "Produk tidak ditemukan.");
    return ok({
      ...categoryJson(category),
      products: category.products.map(({ id, name, price }) => ({ id, name, price })),
    });
  });

  // A new order takes the place of the one that is still unpaid.
  api.post("/voucher-topup/checkout/:id", { json: topupOrder }, (c, given) => {
    const buyer = member(c);
    const id = Number(c.req.param("id"));
    const category = c.var.world.topups.find(({ products }) => products.some((one) => one.id === id));
    const product = category?.products.find((one) => one.id === id);
    if (!category || !product) return refuse(404, "Produk tidak ditemukan.");
    const [recipient] = given.additional_data ?? [];
    if (!recipient) return refuse(422, "Nomor tujuan wajib diisi.");
    if (product.nextPrice) {
      product.price = product.nextPrice;
      product.nextPrice = undefined;
      const message = "Harga produk ini baru saja berubah. Muat ulang untuk melihat harga terbaru.";
      return answer(422, { success: false, message, error_code: "EVT-001", data: { product_id: id } });
    }
    const payment = { payment_method: given.payment_method, is_using_balance: given.is_using_balance === "true" };
    return order(c, payment, {
      kind: "topup_and_voucher",
      buyer,
      parcels: [],
      topup: { ...product, category, recipient },
    });
  });
}

function categoryJson(category: TopupCategory) {
  const { slug, name, type, isDisabled, isPopular } = category;
  const status = isDisabled ? "disabled" : "enabled";
  return { slug, name, type, status, is_popular: Number(isPopular ?? false), image: topupImage(category) };
}
