import { type Api, type ApiCall, member, named, ok, Refusal, refuse } from "../api";
import { whole } from "../contract";
import { publishBids } from "../liveBids";

export function biddingRoutes(api: Api) {
  api.post("/order/snatch/bid/:id", { json: { amount: whole } }, (c, { amount }) => {
    const { user, product, bidding } = runningBidding(c);
    const own = bidding.bids.find(({ bidder }) => bidder === user);
    if (product.store?.owner === user) return refuse(422, "Kamu tidak bisa menikung barang dari toko sendiri.");
    if (!(amount > 0) || amount % 50_000) return refuse(422, "Tikung hanya berlaku kelipatan Rp50.000.");
    if (own?.amount === amount) return refuse(422, "Nominal bid harus berbeda dari bid kamu sebelumnya.");

    const bids = [...bidding.bids.filter((bid) => bid !== own), { bidder: user, amount, at: Date.now() }];
    bidding.bids = bids.sort((one, other) => other.amount - one.amount);
    publishBids(c.var.device, c.var.settings, product);
    return ok(null, "Bid berhasil dikirim.");
  });

  api.post("/order/snatch/bid/cancel/:id", {}, (c) => {
    const { user, product, bidding } = runningBidding(c);
    const others = bidding.bids.filter(({ bidder }) => bidder !== user);
    if (others.length === bidding.bids.length) return refuse(422, "Kamu belum melakukan bid di barang ini.");
    const cancelled = bidding.cancelled ?? [];
    if (cancelled.filter((one) => one === user).length >= 3) {
      return refuse(422, "Kamu sudah membatalkan bid 3x di barang ini.");
    }
    bidding.bids = others;
    bidding.cancelled = [...cancelled, user];
    publishBids(c.var.device, c.var.settings, product);
    return ok(null, "Bid berhasil dibatalkan.");
  });
}

function runningBidding(c: ApiCall) {
  const user = member(c);
  const product = named(c, c.var.world.products, "Produk tidak ditemukan.");
  const { bidding } = product;
  if (!bidding || bidding.endsAt <= Date.now()) throw new Refusal(422, "Masa waktu tikung telah berakhir.");
  return { user, product, bidding };
}
