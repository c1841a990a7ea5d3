import { type Api, type ApiCall, member, ok } from "../api";
import { oneOf } from "../contract";
import { timeText } from "../world/time";
import { type PendingTask, pendingStatuses } from "../world/world";

export function notificationRoutes(api: Api) {
  // The app asks for "/v2/notification" below its "/v1".
  api.get("/v2/notification", (c) => ok(counters(c)));
  api.get("/notification", (c) => ok(counters(c)));

  api.get("/feed/need_response/get", { query: { status: oneOf("all", ...pendingStatuses) } }, (c, asked) =>
    ok(
      pendingOf(c)
        .filter((task) => asked.status === "all" || task.status === asked.status)
        .map(({ id, product, status, isBuyer, expiresAt }) => ({
          id,
          product_id: product.id,
          name: product.title,
          status,
          expired_at: timeText(expiresAt),
          image_path: product.pictures[0]?.path ?? null,
          is_buyer: Number(isBuyer),
          is_notify: 0,
        })),
    ),
  );
}

/** The numbers on the badges. A feature whose things can wait for a member counts them here. */
function counters(c: ApiCall) {
  const pending = pendingOf(c);
  const count = (...statuses: PendingTask["status"][]) =>
    pending.filter(({ status }) => statuses.includes(status)).length;
  const user = member(c);
  const unpaid = [...c.var.world.orders.values()].filter(({ buyer, status }) => buyer === user && status === "unpaid");
  return {
    notification_head: pending.length,
    penjualan: count("shipping"),
    penjualan_siap_dikirim: count("shipping"),
    pembelian: count("arrived"),
    pembelian_pesanan_tiba: count("arrived"),
    pusat_komplain: count("complaint"),
    status_produk: count("change", "downprice", "return"),
    menunggu_pembayaran: count("payment") + unpaid.length,
    total_transaksi: count("payment", "shipping", "arrived") + unpaid.length,
    cart: c.var.world.cart.filter((line) => line.user === user).length,
    wishlist: c.var.world.wishes.filter((wish) => wish.user === user).length,
  };
}

function pendingOf(c: ApiCall): PendingTask[] {
  const user = member(c);
  return c.var.world.pending.filter((task) => task.user === user);
}
