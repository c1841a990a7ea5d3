/*
 * Shows the state of the bidding for a sold product and the buttons for joining it. The
 * `BiddingBloc` of the page supplies the bids, and the `ProfileBloc` tells who the member is.
 * `standingOf` combines both with the product into one `Standing`, from which the notice and the
 * buttons take their content. While a bid is being cancelled, going back and both buttons are
 * blocked.
 */
import FallenIcon from "icon:arrow-down-bold";
import RisenIcon from "icon:arrow-up-bold";
import DiscussionIcon from "icon:chat-circle-text";
import MoreIcon from "icon:dots-three-bold";
import { isLoading, valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBlockBack } from "@/core/page";
import { useBloc, usePageBloc } from "@/core/useBloc";
import { useIsMember } from "@/core/useIsMember";
import { useRetry } from "@/core/useRetry";
import { passesAccessGate } from "@/modules/access/passesAccessGate";
import { openProductDiscussion } from "@/modules/discussion/openProductDiscussion";
import type { ProductModel } from "@/modules/product/product.model";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import { BottomActionBar } from "@/ui/bars/BottomActionBar";
import { formatRupiah } from "@/ui/format/numbers";
import { useFormResult } from "@/ui/forms/useFormResult";
import { BiddingBloc } from "./bidding.bloc";
import { type Standing, standingOf } from "./bids";
import { showBidCancelledSheet, useBidOptions } from "./view/widget/bidOptions";
import { SnatchNotice } from "./view/widget/SnatchNotice";
import { SquareButton } from "./view/widget/SquareButton";
import { TopBidStrip, WaitingBidStrip } from "./view/widget/TopBids";

/** The bottom bar of a sold product's page while members can still bid for the product. */
export function SnatchBidBar({ product }: { product: ProductModel }) {
  const bidding = usePageBloc(() => new BiddingBloc(product.id));
  const [{ snatchBidders, lastBidders, cancelling }] = useBloc(bidding);
  const isCancelling = isLoading(cancelling);
  // the member can't leave before it is known whether the bid is cancelled
  useBlockBack(isCancelling);
  useFormResult(cancelling, showBidCancelledSheet);
  const openOptions = useBidOptions(bidding);
  const [user, profile] = useBloc(ProfileBloc, (state) => state.user);
  const userId = valueIn(user)?.id;
  // loads a failed profile again: without the profile, the app can't tell which bid is the member's own
  useRetry(user, () => profile.add(ProfileEvent.started()));
  // only members see the live bids
  const live = userId ? snatchBidders : null;
  // `live` is null until the profile is known, even if the bloc already has bids. `lastBidders` is
  // passed along as the earlier bids, so the standing can have bids before the live ones arrive.
  const standing = standingOf(product, { live, before: lastBidders, userId });
  // True for a member whose standing has bids that aren't live yet. It requires `live` to be
  // missing, so the waiting strip and the strip of top bids never appear together.
  const isLiveAwaited = useIsMember() && !live && standing.bids.length > 0;

  const bid = () => passesAccessGate(() => pushNamedRoute("product-bid", { product_id: product.id }));
  // Without a rank, the member has no bid to manage, and the small button opens the discussion.
  // With a rank, it opens the options for the bid instead. The strips stay outside the `inert`
  // part, so only the buttons are blocked during a cancellation.
  return (
    <BottomActionBar>
      <div className="flex flex-col gap-8">
        {product.duration && <SnatchNotice endsAt={product.duration} standing={standing} />}
        {isLiveAwaited && <WaitingBidStrip />}
        {live && <TopBidStrip bids={live} bidding={bidding} />}
        <div inert={isCancelling} className="flex gap-8">
          {standing.rank === null ? (
            <SquareButton label="Diskusi" icon={DiscussionIcon} onPress={() => openProductDiscussion(product.id)} />
          ) : (
            <SquareButton label="Lainnya" icon={MoreIcon} dark loading={isCancelling} onPress={openOptions} />
          )}
          <BidButton price={product.price} standing={standing} isFirstBuyer={!!product.isFirstBuyer} onPress={bid} />
        </div>
      </div>
    </BottomActionBar>
  );
}

interface BidButtonProps {
  /** The price at which the product was sold. */
  price: number | null;
  standing: Standing;
  isFirstBuyer: boolean;
  onPress: () => void;
}
function BidButton({ price, standing: { bids, isLive, rank, move }, isFirstBuyer, onPress }: BidButtonProps) {
  const hasBid = rank !== null;
  // The first bid is taken as the highest, but only from live bids. Otherwise, or if the live list
  // is empty, the button falls back to the selling price: sold for 100000 with a live top bid of
  // 120000, it shows 120000 as "Penikung Tertinggi", and without live bids 100000 as "Harga
  // Terjual".
  const highest = isLive ? bids[0] : undefined;
  // A member with a bid reads "Ubah Bid" on a white button. Without one, the button is filled and
  // reads "Tikung Balik" for the first buyer once there is a live bid, and "Tikung" in the other
  // cases.
  return (
    <button
      type="button"
      onClick={onPress}
      className={`flex h-54 min-w-0 flex-1 items-center rounded-8 border px-12 text-12 active:opacity-70 ${hasBid ? "border-ink bg-white" : "border-brand bg-brand text-white"}`}
    >
      <span className="flex min-w-0 flex-1 flex-col items-start gap-4">
        <span className="flex items-center gap-6 text-10">
          {highest ? "Penikung Tertinggi" : "Harga Terjual"}
          {hasBid && <Rank rank={rank} move={move} />}
        </span>
        <span className="font-semibold">{formatRupiah(highest?.amount ?? price)}</span>
      </span>
      <span className={`mr-12 h-full w-px ${hasBid ? "bg-line" : "bg-white/60"}`} />
      <span className={`flex flex-col items-center gap-4 font-semibold ${hasBid ? "text-brand" : ""}`}>
        {hasBid && <span className="font-normal text-10">Ubah</span>}
        {hasBid ? "Bid" : isFirstBuyer && highest ? "Tikung Balik" : "Tikung"}
      </span>
    </button>
  );
}

/** The member's rank among the bidders, and whether it rose or fell when the bids last changed. */
function Rank({ rank, move }: { rank: number; move: Standing["move"] }) {
  // Without a move, the rank is black and has no arrow.
  const look = { up: "text-done", down: "text-danger" };
  return (
    <span className={`flex items-center ${move ? look[move] : "text-black"}`}>
      Rank {rank}
      {move === "up" && <RisenIcon className="size-16" label="naik" />}
      {move === "down" && <FallenIcon className="size-16" label="turun" />}
    </span>
  );
}
