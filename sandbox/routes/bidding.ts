/*
 * Lets members bid on a product that already has a first buyer, withdraw a bid, and pay the rest
 * if the first buyer wins. The bids of a product are kept with the highest first, and the code
 * relies on `bids[0]` being the leader. Each handler that changes the bids publishes them
 * afterwards. A new bid also starts delayed jobs that play a rival and the end of the bidding.
 */
import { type Api, type ApiCall, member, named, ok, page, Refusal, refuse } from "../api";
import { flag, text, whole } from "../contract";
import { publishBids, tellBidders } from "../liveBids";
import { order } from "../ordering";
import { offeredMethods } from "../records/payment";
import { productDetail, queueJson } from "../records/product";
import { userJson } from "../records/user";
import { isOver, queueOf, wonPrice } from "../world/bidding";
import type { Product } from "../world/products";
import type { User } from "../world/users";

export function biddingRoutes(api: Api) {
  api.post("/order/snatch/bid/:id", { json: { amount: whole } }, (c, { amount }) => {
    const { user, product, bidding } = runningBidding(c);
    const own = bidding.bids.find(({ bidder }) => bidder === user);
    if (product.store?.owner === user) return refuse(422, "Kamu tidak bisa menikung barang dari toko sendiri.");
    // The negated comparison also refuses NaN. 150,000 leaves no remainder and passes; 120,000
    // leaves 20,000 and is refused.
    if (!(amount > 0) || amount % 50_000) return refuse(422, "Tikung hanya berlaku kelipatan Rp50.000.");
    if (own?.amount === amount) return refuse(422, "Nominal bid harus berbeda dari bid kamu sebelumnya.");

    const bid = { bidder: user, amount, at: Date.now() };
    // The new bid replaces the member's earlier one, so a member has at most one bid here.
    const bids = [...bidding.bids.filter((one) => one !== own), bid];
    // The sort is stable and the new bid comes last, so with equal amounts the earlier bid stays
    // ahead.
    bidding.bids = bids.sort((one, other) => other.amount - one.amount);
    publishBids(c.var.device, c.var.settings, product);
    // another member reacts only to a new bid, not to a changed bid: members can win by raising their bid
    if (!own) c.var.people.later(() => outbid(c, product, user));
    // This compares the bid object itself. If the member changes the bid in the meantime, a new
    // object takes its place and this job does nothing.
    c.var.staff.soon(() => {
      // the bid wins if it is still the highest after a while, because testers can't wait for days
      if (isOver(bidding) || bidding.bids[0] !== bid) return;
      // From this moment `runningBidding` refuses further bids and cancellations.
      bidding.endsAt = Date.now();
      tellBidders(c.var.people, product);
    });
    return ok(null, "Bid berhasil dikirim.");
  });

  api.get("/auction/queue", (c) => {
    const user = member(c);
    return ok(
      page(queueOf(user, c.var.world.products.values()), { paginate: 50 }, (product) => queueJson(product, user)),
    );
  });

  // A first buyer who also wins the bidding pays only the difference between the bid and the price.
  const rest = "/order/snatch/checkout_topup/:id";
  api.get(rest, (c) => {
    const { user, product } = owedRest(c);
    const { world } = c.var;
    return ok({
      user: userJson(world, user),
      product: productDetail(world, product, user),
      ...offeredMethods(world, user),
    });
  });
  const payment = { payment_method: text, is_using_balance: flag, amount: whole };
  api.post(rest, { form: payment }, (c, { amount, ...given }) => {
    const { user: buyer, product, due } = owedRest(c);
    // The app sends back the amount it showed, and the order goes ahead only if that is still what
    // is due.
    if (amount !== due) return refuse(422, "Jumlah yang harus dibayar sudah berubah. Buka lagi antriannya ya.");
    const items = [{ product, quantity: 1, price: due, isWon: true }];
    return order(c, given, {
      kind: "product",
      buyer,
      parcels: [{ store: product.store!, items, insurance: 0, woodPacking: 0 }],
    });
  });

  api.post("/order/snatch/bid/cancel/:id", {}, (c) => {
    const { user, product, bidding } = runningBidding(c);
    const others = bidding.bids.filter(({ bidder }) => bidder !== user);
    // If the filter removed nothing, the member had no bid to cancel.
    if (others.length === bidding.bids.length) return refuse(422, "Kamu belum melakukan bid di barang ini.");
    const cancelled = bidding.cancelled ?? [];
    // The list holds a member once for each cancellation, so the fourth attempt on the same
    // product is refused.
    if (cancelled.filter((one) => one === user).length >= 3) {
      return refuse(422, "Kamu sudah membatalkan bid 3x di barang ini.");
    }
    bidding.bids = others;
    bidding.cancelled = [...cancelled, user];
    publishBids(c.var.device, c.var.settings, product);
    return ok(null, "Bid berhasil dibatalkan.");
  });
}

function owedRest(c: ApiCall) {
  const user = member(c);
  const product = named(c, c.var.world.products, "Produk tidak ditemukan.");
  const price = wonPrice(product, user);
  // The member must have won and also be the first buyer; other winners can't pay through this
  // route.
  if (price === null || product.bidding?.buyer !== user) throw new Refusal(422, "Belum giliran kamu untuk membayar.");
  // With a price of 500,000 and a winning bid of 650,000, 150,000 is due.
  return { user, product, due: price - product.price };
}

/** Lets another member outbid `last`, if `last` is still the highest bidder and the bidding still runs. */
function outbid({ var: { world, device, settings } }: ApiCall, product: Product, last: User) {
  const { bidding } = product;
  // The job runs some time after the bid, so it looks again at whether the situation still holds.
  if (!bidding || isOver(bidding) || bidding.bids[0]?.bidder !== last) return;
  const bidder = [...world.users.values()].find((user) => user.id > 10 && user !== bidding.buyer);
  if (!bidder) return;
  const amount = bidding.bids[0].amount + 50_000;
  // The new bid beats the highest by 50,000, so putting it in front keeps the order without
  // sorting. An earlier bid of the same bidder is dropped.
  bidding.bids = [{ bidder, amount, at: Date.now() }, ...bidding.bids.filter((bid) => bid.bidder !== bidder)];
  publishBids(device, settings, product);
}

function runningBidding(c: ApiCall) {
  const user = member(c);
  const product = named(c, c.var.world.products, "Produk tidak ditemukan.");
  const { bidding } = product;
  if (!bidding || bidding.endsAt <= Date.now()) throw new Refusal(422, "Masa waktu tikung telah berakhir.");
  return { user, product, bidding };
}
