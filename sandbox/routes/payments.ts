/*
 * Answers what the app asks around paying: whether a method accepts an amount and at what fee,
 * which order is still unpaid, and the payment details of an order. Nothing here changes an order.
 */
import { type Api, member, named, ok, refuse } from "../api";
import { oneOf, text, whole } from "../contract";
import { unpaidOrder } from "../ledger";
import { paymentDetailJson } from "../records/payment";
import type { Order } from "../world/orders";
import { feeOf, paymentMethods, refusalOf } from "../world/paymentMethods";

const kinds = oneOf(
  "product",
  "account_item",
  "topup_and_voucher",
  "complaint_charge",
  "purchase_sale",
  "voucher_topup",
);

export function paymentRoutes(api: Api) {
  api.post("/order/check/payment-method", { form: { amount: whole, payment_method: text } }, (c, given) => {
    member(c);
    const method = paymentMethods.find(({ code }) => code === given.payment_method);
    if (!method) return refuse(200, "Metode pembayaran tidak dikenal.");
    // A known method that refuses the amount still gives a successful answer, with status false
    // and the reason. Only an unknown code is refused as a call.
    const reason = refusalOf(method, given.amount);
    return ok(reason ? { status: false, description: reason } : { status: true, fee: feeOf(method, given.amount) });
  });

  api.get("/order/pending/:channel", (c) => {
    const order = unpaidOrder(c.var.world, member(c), c.req.param("channel"));
    return ok(order ? { id: order.id, total: order.due } : null);
  });

  api.get("/order/checkout/payment/:id", { query: { type: kinds } }, (c, { type }) => {
    const user = member(c);
    // a fine is found by the id of its complaint
    const fines = [...c.var.world.orders.values()].filter(({ fined }) => fined);
    // For complaint_charge the id in the path is a complaint's, not an order's. If several fines
    // match, findLast takes the one added last, since a Map keeps insertion order.
    const isNamed = ({ fined }: Order) => fined?.deal.part.complaint?.id === Number(c.req.param("id"));
    const order =
      type === "complaint_charge" ? fines.findLast(isNamed) : named(c, c.var.world.orders, "Pesanan tidak ditemukan.");
    // Another member's order gets the same 404 as one that does not exist.
    return order?.buyer === user ? ok(paymentDetailJson(order)) : refuse(404, "Pesanan tidak ditemukan.");
  });
}
