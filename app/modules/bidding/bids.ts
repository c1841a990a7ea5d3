import { int, money, type RecordOf, record, text } from "@/core/record";
import type { ProductModel } from "@/modules/product/product.model";

/** A bid for a sold product. */
export const BidEntry = record("BidEntry", {
  buyerId: int(),
  amount: money(),
  name: text(),
  profilePicturePath: text(),
  updatedAt: text(),
});
export type BidEntry = RecordOf<typeof BidEntry>;

/**
 * Reads the server's bids, highest first. Of equal bids, the earlier bid comes first. The server sends a list, which may
 * have null entries, or an object, whose order means nothing.
 */
export function readBids(value: unknown): readonly BidEntry[] {
  return Object.values(value ?? {})
    .flatMap((bid) => (bid ? readBid(bid) : []))
    .sort((one, other) => amountOf(other) - amountOf(one) || timeOf(one).localeCompare(timeOf(other)));
}

/** Returns nothing for a bid that can't be read, so that the other bids are still shown. */
function readBid(json: unknown): BidEntry[] {
  try {
    const bid = BidEntry.fromJson(json);
    return bid.amount === null ? [] : [bid];
  } catch {
    return [];
  }
}
const amountOf = ({ amount }: BidEntry) => amount ?? 0;
const timeOf = ({ updatedAt }: BidEntry) => updatedAt ?? "";

/** The running bidding as the user sees it. */
export interface Standing {
  readonly bids: readonly BidEntry[];
  /** Whether `bids` are the live bids, not those that were loaded with the product. */
  readonly isLive: boolean;
  /** The user's rank among the bidders, counted from 1; null without a bid. */
  readonly rank: number | null;
  /** Whether the user's rank rose or fell when the bids last changed. */
  readonly move: "up" | "down" | null;
  /** Whether the user is the first buyer of the product and another user has bid for it. */
  readonly isOvertaken: boolean;
}

interface Seen {
  /** The live bids now (`live`) and before their last change (`before`). Both are null at first. */
  readonly live: readonly BidEntry[] | null;
  readonly before: readonly BidEntry[] | null;
  readonly userId: number | null | undefined;
}

export function standingOf({ dataBidders, isFirstBuyer }: ProductModel, { live, before, userId }: Seen): Standing {
  const bids = live ?? readBids(dataBidders);
  const rank = rankIn(bids, userId);
  const last = rankIn(before ?? bids, userId);
  return {
    bids,
    isLive: live !== null,
    rank,
    move: rank === null || last === null || rank === last ? null : rank < last ? "up" : "down",
    isOvertaken: isFirstBuyer === true && bids.length > (rank === null ? 0 : 1),
  };
}

function rankIn(bids: readonly BidEntry[], userId: number | null | undefined): number | null {
  const place = userId ? bids.findIndex(({ buyerId }) => buyerId === userId) : -1;
  return place < 0 ? null : place + 1;
}

/**
 * The member's place in the payment queue. After the bidding, the three highest bidders get a turn to pay, one after
 * the other, until one of them has paid.
 */
const YourBid = record("YourBid", {
  rank: int({ required: true }),
  amount: money(),
  /** The server's code for the state of the turn. `turnStatusOf` translates it. */
  paymentStatus: int(),
  /** When the member's turn to pay ends or, while they are waiting for it, when it begins. */
  expDate: text({ or: "" }),
});
export type YourBid = RecordOf<typeof YourBid>;

/** The member's place in the payment queue; null if the member isn't among the three who may pay. */
export function yourBidOn({ yourBid }: ProductModel): YourBid | null {
  try {
    const bid = YourBid.fromJson(yourBid);
    return bid.rank <= lastToPay ? bid : null;
  } catch {
    return null;
  }
}
const lastToPay = 3;
