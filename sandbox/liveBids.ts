import type { DeviceFeed } from "./device";
import type { People } from "./people";
import { bidJson } from "./records/product";
import type { SandboxSettings } from "./settings";
import { placeIn, type TurnStatus } from "./world/bidding";
import type { Product } from "./world/products";
import type { World } from "./world/world";

/** Publishes a product's bids in the realtime database, where the app follows them. */
export function publishBids(device: DeviceFeed, { bidderPath }: SandboxSettings, { id, bidding }: Product) {
  const bids = bidding?.bids.map((bid) => [bid.bidder.id, bidJson(bid)]) ?? [];
  device.setLive(`${bidderPath}/${id}`, bids.length ? Object.fromEntries(bids) : null);
}

export function publishAllBids(device: DeviceFeed, settings: SandboxSettings, world: World) {
  for (const product of world.products.values()) {
    if (product.bidding && product.bidding.endsAt > Date.now()) publishBids(device, settings, product);
  }
}

/**
 * Tells the winners of a bidding whether they wait for their turn to pay, can pay now, or have missed their turn. The
 * sandbox sends no such message when a bidding or a turn ends at its regular time.
 */
export function tellBidders(people: People, { id, title, bidding }: Product) {
  if (!bidding) return;
  bidding.seenBy?.clear();
  for (const { bidder } of bidding.bids) {
    const place = placeIn(bidding, bidder);
    const news = place && turnNews[place.status];
    if (!news) continue;
    const data = { category: news.category, product_id: id };
    people.notify(bidder, { title: "Tikung Barang", body: `${news.body} ${title}.`, data });
  }
}
/** The push message for a bidder whose turn to pay has this status. */
const turnNews: { readonly [status in TurnStatus]?: { category: string; body: string } } = {
  waiting: { category: "snatch_waiting_list", body: "Kamu masuk antrian pembayaran" },
  toPay: { category: "snatch_winner", body: "Giliran kamu membayar" },
  missed: { category: "snatch_bidder_expired", body: "Waktu pembayaranmu sudah habis untuk" },
};
