import type { Bidding, Product } from "./products";
import { HOUR } from "./time";
import type { User } from "./users";
import { moveMoney } from "./wallets";

/** Once the bidding is over, the three best may pay, one after the other. */
const lastToPay = 3;
const turn = 4 * HOUR;

/** Whose turn it is, from 0 on. Who does not pay in time loses it to the next one. */
export const turnIn = ({ endsAt, skipped = 0 }: Bidding) => Math.max(skipped, Math.floor((Date.now() - endsAt) / turn));

export const isOver = ({ endsAt }: Bidding) => endsAt <= Date.now();

/** A bidder's place among those who may pay, and what he can do there. */
export function placeIn(bidding: Bidding, user?: User) {
  const place = bidding.bids.findIndex(({ bidder }) => bidder === user);
  const bid = bidding.bids[place];
  if (!bid || !isOver(bidding) || place >= lastToPay) return null;
  const present = turnIn(bidding);
  const ends = bidding.endsAt + (place + (place > present ? 0 : 1)) * turn;
  // who lets his turn pass has no time left
  const endsAt = place < present ? Math.min(ends, Date.now()) : ends;
  return { bid, rank: place + 1, status: statusOf(bidding, place, present), endsAt };
}

/** How far one of them has come. "sold" is it to somebody else. */
export type TurnStatus = "waiting" | "toPay" | "bought" | "missed" | "sold";

function statusOf({ soldTo, bids }: Bidding, place: number, present: number): TurnStatus {
  if (soldTo) return bids[place]?.bidder === soldTo ? "bought" : "sold";
  if (place < present) return "missed";
  return place === present ? "toPay" : "waiting";
}

/** The price at which a member may take the product over now. */
export function wonPrice({ bidding }: Product, user: User): number | null {
  const place = bidding && placeIn(bidding, user);
  return place?.status === "toPay" ? place.bid.amount : null;
}

/** A winner has paid: the first buyer gets all his money back, unless he is the winner himself. */
export function takeOver({ bidding, price, title }: Product, winner: User) {
  if (!bidding || bidding.soldTo || wonBy(bidding, winner) === null) return;
  bidding.soldTo = winner;
  if (bidding.buyer === winner) return;
  moveMoney(bidding.buyer, { amount: price, type: "full_refund", title: "Refund Tikung", description: title });
}
const wonBy = (bidding: Bidding, user: User) => (placeIn(bidding, user)?.status === "toPay" ? user : null);

/** What a member has been among the best bidders for, the newest first. Whoever has paid waits no longer. */
export const queueOf = (user: User, products: Iterable<Product>) =>
  [...products]
    .filter(({ bidding }) => {
      const place = bidding && placeIn(bidding, user);
      return place && place.status !== "bought";
    })
    .sort((one, other) => (other.bidding?.endsAt ?? 0) - (one.bidding?.endsAt ?? 0));
