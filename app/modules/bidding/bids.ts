import { int, money, type RecordOf, record, text } from "@/core/record";
import { formatClock } from "@/ui/format/numbers";
import type { ProductModel } from "../product/product.model";

/** Somebody's bid on a sold product. */
export const BidEntry = record("BidEntry", {
  buyerId: int(),
  amount: money(),
  name: text(),
  profilePicturePath: text(),
  updatedAt: text(),
});
export type BidEntry = RecordOf<typeof BidEntry>;

/** The bids that the server sent, as a list, perhaps with holes, or under keys of its own. The highest comes first. */
export function readBids(value: unknown): readonly BidEntry[] {
  return Object.values(value ?? {})
    .flatMap((bid) => (bid ? readBid(bid) : []))
    .sort((one, other) => amountOf(other) - amountOf(one));
}

/** One bid that can't be read does not hide the others. */
function readBid(json: unknown): BidEntry[] {
  try {
    const bid = BidEntry.fromJson(json);
    return bid.amount === null ? [] : [bid];
  } catch {
    return [];
  }
}
const amountOf = ({ amount }: BidEntry) => amount ?? 0;

/** What a viewer sees of the bidding while it runs. */
export interface Standing {
  readonly bids: readonly BidEntry[];
  /** The bids come from the live list, not from when the page was loaded. */
  readonly isLive: boolean;
  /** The viewer's place, counted from 1; none without a bid. */
  readonly rank: number | null;
  /** Where the last change of the bids has moved him. */
  readonly move: "up" | "down" | null;
  /** The viewer had bought the product, and somebody else has bid more. */
  readonly isOvertaken: boolean;
}

interface Seen {
  /** The live list as it is and as it was before its last change; null until it has come. */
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

/** A bidder's place in the queue of those who may pay once the bidding is over. */
const YourBid = record("YourBid", {
  rank: int({ required: true }),
  amount: money(),
  /** `turnStatusOf` names it. */
  paymentStatus: int(),
  /** When the present turn to pay ends. */
  expDate: text({ or: "" }),
});
export type YourBid = RecordOf<typeof YourBid>;

/** The viewer's own place, where he is one of the three who may pay. */
export function yourBidOn({ yourBid }: ProductModel): YourBid | null {
  try {
    const bid = YourBid.fromJson(yourBid);
    return bid.rank <= lastToPay ? bid : null;
  } catch {
    return null;
  }
}
const lastToPay = 3;

/** "03h 05m 09s"; below an hour without the hours. */
export function formatSnatchCountdown(secondsLeft: number): string {
  const [hours, minutes, seconds] = formatClock(secondsLeft).split(":");
  return `${hours === "00" ? "" : `${hours}h `}${minutes}m ${seconds}s`;
}
