/*
 * Serves a small payment site in which one address both shows an order's bill and, on POST,
 * reports the payment to the bank. The order's status then decides between the paid, expired and
 * payable page.
 */
import { Hono } from "hono";
import { html } from "hono/html";
import type { Bank } from "../bank";
import { invoiceNumber } from "../records/payment";
import type { World } from "../world/world";
import { document } from "./website";

/** The payment provider's page for an order. If the order is unpaid, a button pays it. */
export function provider(world: () => World, bank: Bank): Hono {
  const pages = new Hono();
  pages.on(["GET", "POST"], "/:code", (c) => {
    const order = [...world().orders.values()].find(({ code }) => code === c.req.param("code"));
    if (!order) return c.html(document("Tagihan tidak ditemukan", []), 404);
    // Must run before the status is read below, so that the answer to the POST already shows the
    // state after the payment.
    if (c.req.method === "POST") bank.receive(order);

    const bill = {
      id: "tagihan",
      title: invoiceNumber(order),
      text: `${order.method.name}: Rp${order.due.toLocaleString("id-ID")}`,
    };
    if (order.status === "paid") return c.html(document("Pembayaran berhasil", [bill]));
    if (order.status === "cancelled") return c.html(document("Batas waktu pembayaran sudah lewat", [bill]));
    // Without an action, the form posts to the address it was loaded from, which keeps the order's
    // code.
    const button = html`<form method="post"><button>Bayar Sekarang</button></form>`;
    return c.html(document("Selesaikan pembayaran", [bill], button));
  });
  return pages;
}
