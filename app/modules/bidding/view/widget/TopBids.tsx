/*
 * Shows the bids for a product as a strip of the best three and, after a tap, as a full list in a
 * bottom sheet. No rank is stored with a bid: it is the position in the array plus one, so the
 * bids must arrive sorted with the highest first. With a bloc, the sheet follows the bloc's state;
 * without one, it shows the bids that the strip was given.
 */
import MoreIcon from "icon:caret-right";
import { useState } from "react";
import { nowDateTime } from "@/core/clock";
import { useBloc } from "@/core/useBloc";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { useIsCountdownOver } from "@/ui/countdown";
import { formatTimeAgo } from "@/ui/format/dates";
import { formatRupiah } from "@/ui/format/numbers";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import type { BiddingBloc } from "../../bidding.bloc";
import type { BidEntry } from "../../bids";

interface TopBidStripProps {
  /** The bids, highest first. */
  bids: readonly BidEntry[];
  /** If given, the bottom sheet shows the live bids in place of `bids`. */
  bidding?: BiddingBloc;
}

/** The three highest bids. A tap opens a bottom sheet with all bids. */
export function TopBidStrip({ bids, bidding }: TopBidStripProps) {
  if (!bids.length) return null;
  // The function captures the `bids` of the render in which the strip was tapped, and these don't
  // change while the sheet is open. `LiveBids` subscribes to the bloc itself, so new bids appear
  // in an open sheet.
  const open = () =>
    showBottomSheetView(() => (
      <SheetFrame>{bidding ? <LiveBids bidding={bidding} /> : <BidList bids={bids} />}</SheetFrame>
    ));
  // The grid has three columns even for one or two bids, so a medal keeps its width as others
  // join. The buyer's id is the key, which requires that a buyer appears only once. Inside there
  // are only spans, as a button can't contain block elements.
  return (
    <button
      type="button"
      aria-label="Top Bid Tikung"
      onClick={open}
      className="flex w-full items-center rounded-8 bg-black p-8 text-left text-white"
    >
      <span className="grid min-w-0 flex-1 grid-cols-3 gap-4">
        {bids.slice(0, 3).map((bid, index) => (
          <Medal key={bid.buyerId} bid={bid} rank={index + 1} />
        ))}
      </span>
      <MoreIcon className="size-18" />
    </button>
  );
}

/**
 * In milliseconds, because it is added to `getTime()`.
 */
const maxWait = 5000;

/**
 * The placeholder for `TopBidStrip` until the live bids arrive. It disappears after 5 seconds at most, since the bids
 * never arrive if the live database can't be reached.
 */
export function WaitingBidStrip() {
  // The initialiser runs only on the first render, so the end stays fixed. If it were calculated
  // on each render, it would move 5 seconds ahead every time and the placeholder might never go.
  const [end] = useState(() => new Date(nowDateTime().getTime() + maxWait));
  if (useIsCountdownOver(end)) return null;
  return (
    <SkeletonShimmer>
      <SkeletonBox className="h-42 rounded-8" />
    </SkeletonShimmer>
  );
}

/**
 * Read as `medals[rank - 1]`, so rank 1 gets the amber one. The strip stops after three bids,
 * which keeps the index between 0 and 2. The class names are written out in full because Tailwind
 * finds them by searching the source text.
 */
const medals = ["border-amber bg-amber", "border-[#6dd283] bg-[#6dd283]", "border-[#9286df] bg-[#9286df]"];

function Medal({ bid, rank }: { bid: BidEntry; rank: number }) {
  return (
    <span className="flex min-w-0 items-center gap-6">
      <span className={`shrink-0 rounded-full border ${medals[rank - 1]}`}>
        <NetworkAvatar url={bid.profilePicturePath} size={24} />
      </span>
      <span className="flex min-w-0 flex-col text-8">
        Rank {rank}
        <span className="truncate font-medium text-10">{formatRupiah(bid.amount)}</span>
      </span>
    </span>
  );
}

/**
 * Listens only to the bids in the bloc's state. As long as there are none, the list is empty and
 * the heading counts 0.
 */
function LiveBids({ bidding }: { bidding: BiddingBloc }) {
  const [bids] = useBloc(bidding, (state) => state.snatchBidders);
  return <BidList bids={bids ?? []} />;
}

function BidList({ bids }: { bids: readonly BidEntry[] }) {
  return (
    <>
      <h2 className="flex items-baseline gap-4 pb-12 font-medium text-14 text-black">
        Top Bid Tikung <span className="font-normal text-10">dari total {bids.length} bid</span>
      </h2>
      <AnyAmountNotice />
      <p className="flex gap-16 px-8 pt-12 pb-8 font-semibold text-10">
        <span>Rank</span>
        <span>Nama</span>
        <span className="ml-auto">Bid Penikung</span>
      </p>
      <ol>
        {bids.map((bid, index) => (
          <BidHistoryRow key={bid.buyerId} bid={bid} rank={index + 1} />
        ))}
      </ol>
    </>
  );
}

function BidHistoryRow({ bid, rank }: { bid: BidEntry; rank: number }) {
  // Only the first word of the name is shown, so "Ab Cd" becomes "Ab". A missing name gives
  // undefined and an empty one gives "", and the `||` below turns both into "-", which `??` would
  // not do for the empty text.
  const [firstName] = bid.name?.split(" ") ?? [];
  // The first three rows are black like the strip, and the rows from rank 4 on are white.
  return (
    <li
      className={`my-2 flex items-center gap-8 border-line border-b py-12 pr-8 text-12 ${rank > 3 ? "bg-white" : "bg-black text-white"}`}
    >
      <span className="w-36 text-center">{rank}</span>
      <NetworkAvatar url={bid.profilePicturePath} size={32} />
      <span className="flex min-w-0 flex-1 flex-col gap-2">
        <span className="truncate font-medium">{firstName || "-"}</span>
        <span className="text-10">{formatTimeAgo(bid.updatedAt, { form: "week" })}</span>
      </span>
      <span className="font-semibold">{formatRupiah(bid.amount)}</span>
    </li>
  );
}

/**
 * Used above the list of bids and on the page for bidding, so that both give the same advice.
 */
export function AnyAmountNotice() {
  return (
    <SideStatusCard type="warning">
      <p className="text-10">
        Kamu tidak perlu memasang harga diatas highest bid, silahkan masukan nominal bid sesuai keinginan kamu.
      </p>
    </SideStatusCard>
  );
}
