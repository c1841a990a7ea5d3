import type { Bidding, Product } from "./products";
import { HOUR } from "./time";
import type { User } from "./users";
import { moveMoney } from "./wallets";

/** After the bidding, the three highest bidders may pay, one after the other. */
const lastToPay = 3;
const turn = 4 * HOUR;

/**
 * The place of the bidder whose turn it is to pay, starting with 0. A bidder who doesn't pay in time loses the turn to
 * the next.
 */
export const turnIn = ({ endsAt, skipped = 0 }: Bidding) => Math.max(skipped, Math.floor((Date.now() - endsAt) / turn));

export const isOver = ({ endsAt }: Bidding) => endsAt <= Date.now();

/**
 * Returns the user's place among the winners, with the state of their turn to pay. Null if they aren't a winner.
 * `changesAt` is the end of the turn or, while the user is waiting for it, its beginning.
 */
export function placeIn(bidding: Bidding, user?: User) {
  const place = bidding.bids.findIndex(({ bidder }) => bidder === user);
  const bid = bidding.bids[place];
  if (!bid || !isOver(bidding) || place >= lastToPay) return null;
  const present = turnIn(bidding);
  const ends = bidding.endsAt + (place + (place > present ? 0 : 1)) * turn;
  // a skipped turn has already ended
  const changesAt = place < present ? Math.min(ends, Date.now()) : ends;
  return { bid, rank: place + 1, status: statusOf(bidding, place, present), changesAt };
}

/** The state of a winner's turn to pay. "sold" means that another winner has paid. */
export type TurnStatus = "waiting" | "toPay" | "bought" | "missed" | "sold";

function statusOf({ soldTo, bids }: Bidding, place: number, present: number): TurnStatus {
  if (soldTo) return bids[place]?.bidder === soldTo ? "bought" : "sold";
  if (place < present) return "missed";
  return place === present ? "toPay" : "waiting";
}

/** Returns the price at which the member may take over the product now, or null. */
export function wonPrice({ bidding }: Product, user: User): number | null {
  const place = bidding && placeIn(bidding, user);
  return place?.status === "toPay" ? place.bid.amount : null;
}

/**
 * Sells the product to a winner who has paid. The first buyer gets the product's price back, unless they are the
 * winner.
 */
export function takeOver({ bidding, price, title }: Product, winner: User) {
  if (!bidding || bidding.soldTo || wonBy(bidding, winner) === null) return;
  bidding.soldTo = winner;
  if (bidding.buyer === winner) return;
  moveMoney(bidding.buyer, { amount: price, type: "full_refund", title: "Refund Tikung", description: title });
}
const wonBy = (bidding: Bidding, user: User) => (placeIn(bidding, user)?.status === "toPay" ? user : null);

/**
 * Returns the products for which the member is among the winners, the latest bidding first. Products that the member
 * has paid for are left out.
 */
export const queueOf = (user: User, products: Iterable<Product>) =>
  [...products]
    .filter(({ bidding }) => {
      const place = bidding && placeIn(bidding, user);
      return place && place.status !== "bought";
    })
    .sort((one, other) => (other.bidding?.endsAt ?? 0) - (one.bidding?.endsAt ?? 0));
