import type { DeviceFeed } from "./device";
import { bidJson } from "./records/product";
import type { SandboxSettings } from "./settings";
import type { Product } from "./world/products";
import type { World } from "./world/world";

/** Tells everybody who watches a product what is bid for it, as the marketplace does in its realtime database. */
export function publishBids(device: DeviceFeed, { bidderPath }: SandboxSettings, { id, bidding }: Product) {
  const bids = bidding?.bids.map((bid) => [bid.bidder.id, bidJson(bid)]) ?? [];
  device.setLive(`${bidderPath}/${id}`, bids.length ? Object.fromEntries(bids) : null);
}

export function publishAllBids(device: DeviceFeed, settings: SandboxSettings, world: World) {
  for (const product of world.products.values()) {
    if (product.bidding && product.bidding.endsAt > Date.now()) publishBids(device, settings, product);
  }
}
