import { type Api, answer, member, ok, refuse } from "../api";
import { list, oneOf, optional, text } from "../contract";
import type { TopupCategory, TopupOrder } from "../world/topups";
import type { User } from "../world/users";
import type { World } from "../world/world";

const order = {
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

  api.get("/order/pending/:channel", (c) => {
    const order = unpaidOrder(c.var.world, member(c), c.req.param("channel"));
    return ok(order ? { id: order.id, total: order.unpaid } : null);
  });

  // A new order takes the place of the one that is still unpaid.
  api.post("/voucher-topup/checkout/:id", { json: order }, (c, { payment_method: channel, ...given }) => {
    const user = member(c);
    const { world } = c.var;
    const id = Number(c.req.param("id"));
    const product = world.topups.flatMap(({ products }) => products).find((one) => one.id === id);
    if (!product) return refuse(404, "Produk tidak ditemukan.");
    if (!given.additional_data?.length) return refuse(422, "Nomor tujuan wajib diisi.");
    if (product.nextPrice) {
      product.price = product.nextPrice;
      product.nextPrice = undefined;
      const message = "Harga produk ini baru saja berubah. Muat ulang untuk melihat harga terbaru.";
      return answer(422, { success: false, message, error_code: "EVT-001", data: { product_id: id } });
    }

    const earlier = unpaidOrder(world, user, channel);
    if (earlier) {
      user.balance += earlier.fromBalance;
      earlier.unpaid = 0;
    }
    const fromBalance = given.is_using_balance === "true" ? Math.min(user.balance, product.price) : 0;
    user.balance -= fromBalance;
    const unpaid = product.price - fromBalance;
    const added = { id: world.topupOrders.length + 1, user, channel, fromBalance, unpaid };
    world.topupOrders.push(added);
    return ok({ id: added.id, payment_channel: channel, total: unpaid });
  });
}

function categoryJson({ slug, name, type, motif, isDisabled, isPopular }: TopupCategory) {
  const status = isDisabled ? "disabled" : "enabled";
  return { slug, name, type, status, is_popular: Number(isPopular ?? false), image: `topup/${motif}/${slug}.svg` };
}

function unpaidOrder({ topupOrders }: World, user: User, channel: string): TopupOrder | undefined {
  return topupOrders.find((order) => order.user === user && order.channel === channel && order.unpaid > 0);
}
