/*
 * Serves both sides of an order from one shared world object. The list routes turn deals into
 * rows, then filter, sort and page them, while most single-order routes find their deal through
 * dealFor. Routes that act on an order check its state first and then change the deal itself, so
 * later calls see the result. The reason lists at the end serve both the cancel route and the
 * route that returns them.
 */
import { type Api, type ApiCall, member, ok, page, refuse } from "../api";
import { oneOf, optional, paging, text, whole } from "../contract";
import { checkState, dealFor } from "../deals";
import { moveOn } from "../fulfilment";
import { orderDetail, orderRow, topupOrderJson } from "../records/order";
import { dealsOf } from "../world/orders";

/**
 * The keys double as the values that the status query accepts, so a new entry here also widens the
 * API. The undefined of "all" is never compared with a row, because the filter tests for that key
 * first.
 */
const statusCodes = {
  all: undefined,
  waiting: 2,
  new: 3,
  process: 4,
  send: 5,
  arrived: 6,
  complained: 7,
  completed: 8,
  declined: 9,
};

/** The lists and details of orders, what a buyer can do with an order, and cancellations at certified stores. */
export function orderRoutes(api: Api) {
  const listed = { ...paging, status: oneOf(...(Object.keys(statusCodes) as (keyof typeof statusCodes)[])) };
  // With status "send", for example, only rows whose status_transaction is 5 remain. The dates are
  // compared as text, so newest-first order relies on all rows writing created_at in one format
  // that sorts by time. The filter makes a new array, so sorting leaves the caller's rows as they
  // were.
  const chosen = (rows: Row[], status: keyof typeof statusCodes) =>
    rows
      .filter((row) => status === "all" || row.status_transaction === statusCodes[status])
      .sort((one, other) => other.created_at.localeCompare(one.created_at));

  api.get("/purchase", { query: listed }, (c, given) => {
    const user = member(c);
    const { world } = c.var;
    const own = dealsOf(world).filter(({ order }) => order.buyer === user);
    const topups = [...world.orders.values()].filter(({ buyer, topup }) => buyer === user && topup);
    // Top-ups are collected apart from deals. Both become rows before sorting and paging, so that
    // they mix by date instead of forming two blocks.
    const rows = [...own.map((deal) => orderRow(deal, user)), ...topups.map(topupOrderJson)];
    return ok(page(chosen(rows, given.status), given, (row) => row));
  });
  api.get("/sale", { query: listed }, (c, given) => {
    const user = member(c);
    // A seller sees a deal only while its order counts as paid. The buyer's list has no such
    // condition.
    const own = dealsOf(c.var.world).filter(({ order, part }) => part.store.owner === user && order.status === "paid");
    return ok(
      page(
        chosen(
          own.map((deal) => orderRow(deal, user)),
          given.status,
        ),
        given,
        (row) => row,
      ),
    );
  });

  api.get("/purchase/detail/v2/:id", (c) => shown(c, "buyer"));
  api.get("/sale/detail/v2/:id", (c) => shown(c, "seller"));
  api.get("/purchase/voucher-topup/:id", (c) => {
    const user = member(c);
    const order = c.var.world.orders.get(Number(c.req.param("id")));
    return order?.topup && order.buyer === user ? ok(topupOrderJson(order)) : refuse(404, "Pesanan tidak ditemukan.");
  });

  api.post("/order/arrive/:id", (c) => {
    const deal = dealFor(c, "buyer");
    checkState(deal, "sending");
    moveOn(deal, "arrived");
    return ok(null, "Pesanan berhasil dikonfirmasi.");
  });
  api.post("/order/finish/:id", (c) => {
    const deal = dealFor(c, "buyer");
    checkState(deal, "arrived");
    moveOn(deal, "finished");
    return ok(null, "Pesanan berhasil diselesaikan.");
  });

  // A certified store has to agree to a buyer's cancellation. Until then, the buyer waits.
  api.post("/order/cancel/:id", { form: { reason_id: whole, custom_reason: optional(text) } }, (c, given) => {
    const deal = dealFor(c);
    checkState(deal, "confirming", "packing");
    const isSeller = deal.user === deal.part.store.owner;
    // The id must come from the list for the caller's own side. A buyer who sends 3 is refused,
    // because only the seller's list has that id.
    const reason = reasons[isSeller ? "transaction-seller" : "order-cancel"].find(({ id }) => id === given.reason_id);
    if (!reason) return refuse(422, "Pilih alasan pembatalan dulu ya.");
    if (!deal.part.store.isCertified) return refuse(422, "Pembatalan pesanan ini tidak bisa diajukan.");
    if (deal.part.cancelRequest) return refuse(422, "Pembatalan pesanan ini sudah pernah diajukan.");
    deal.part.cancelRequest = "PENDING";
    // A text that the member sent takes precedence over the name of the chosen reason.
    deal.part.reason = given.custom_reason ?? reason.name;
    // A seller's cancellation declines the deal at once, while a buyer's leaves the deal in its
    // state with the request pending.
    if (isSeller) moveOn(deal, "declined");
    return ok(null, "Pengajuan pembatalan berhasil dikirim.");
  });

  api.get(
    "/ref_reason_decline",
    { query: { type: oneOf("order-cancel", "transaction-seller", "consign-cancel") } },
    (_, { type }) => ok(reasons[type]),
  );
}
type Row = ReturnType<typeof orderRow> | ReturnType<typeof topupOrderJson>;

function shown(c: ApiCall, role: "buyer" | "seller") {
  const { user, ...deal } = dealFor(c, role);
  // Opening the detail also records who has seen this part, so these GET routes change the world.
  deal.part.seenBy.add(user);
  return ok(orderDetail(c.var.world, deal, user));
}

const reason = (id: number, name: string, isCustom = false) => ({ id, name, is_custom: Number(isCustom) });
const reasons = {
  "order-cancel": [
    reason(1, "Ingin mengubah alamat pengiriman"),
    reason(2, "Salah memilih produk atau varian"),
    reason(4, "Penjual tidak merespons"),
    reason(5, "Alasan Lainnya", true),
  ],
  "transaction-seller": [
    reason(11, "Stok barang habis"),
    reason(12, "Barang rusak saat dikemas"),
    reason(3, "Batalkan sepihak"),
    reason(13, "Alasan Lainnya", true),
  ],
  "consign-cancel": [
    reason(21, "Harga terlalu rendah"),
    reason(22, "Barang sudah laku"),
    reason(23, "Tidak jadi dijual"),
    reason(24, "Lainnya", true),
  ],
};
