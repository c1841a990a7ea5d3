/*
 * Turns a bidder's rank and the state of their turn into a coloured card. `turnOf` describes for
 * each status which parts the card has, and the card draws the parts it is given without testing
 * the status itself. Its button leads to the purchases or, if payment is due, to `checkOut`, which
 * looks for an unpaid order before it opens the queue.
 */
import type { ReactNode } from "react";
import { parseDateOrNow } from "@/core/clock";
import { openPurchaseList } from "@/modules/transaction/openOrderLists";
import { SideStatusCard, type SideStatusCardType } from "@/ui/content/SideStatusCard";
import { useCountdown } from "@/ui/countdown";
import { formatRupiah } from "@/ui/format/numbers";
import { formatClock } from "@/ui/format/timeLeft";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { CheckoutDeadlineLabel } from "@/ui/products/CheckoutDeadlineLabel";
import { BiddersAbove, TurnHasCome } from "../../BiddersAbove";
import type { YourBid } from "../../bids";
import { openQueue } from "../../openQueue";
import { type TurnStatus, turnStatusOf } from "../../paymentTurn";
import { openUnpaidTurn } from "../../unpaidTurn";

/** Tells one of the three highest bidders whether it is their turn to pay, and what they can do. */
export function PaymentTurnCard({ productId, bid }: { productId: number; bid: YourBid }) {
  const { rank, amount, expDate } = bid;
  const { notice, hasFailed, showsDeadline, action } = turnOf(bid, productId);
  // `relative` here and `after:inset-0` on the button belong together: the button's pseudo-element
  // covers the whole section, so a tap anywhere on the card presses the button.
  return (
    <section
      className={`relative flex flex-col gap-12 rounded-2 p-12 text-white ${hasFailed ? "bg-[#f25668]" : "bg-brand"}`}
    >
      <div className="flex items-center justify-between gap-8">
        <p className="flex flex-col gap-4 text-12">
          {hasFailed ? "" : "Selamat, "}Kamu Menempati Rank #{rank}!
          <b className="font-semibold text-14">{formatRupiah(amount)}</b>
        </p>
        {showsDeadline && <CheckoutDeadlineLabel deadline={expDate} />}
      </div>
      {notice && <div className="text-10 text-ink">{notice}</div>}
      {action && (
        <button
          type="button"
          onClick={action.onPress}
          className="rounded-8 bg-white py-10 font-semibold text-12 text-brand after:absolute after:inset-0 active:opacity-70"
        >
          {action.label}
        </button>
      )}
    </section>
  );
}

/**
 * What the card shows besides rank and amount. A part that is left out isn't drawn, so the empty
 * object for a bid without a status leaves just those two.
 */
interface Turn {
  notice?: ReactNode;
  hasFailed?: boolean;
  showsDeadline?: boolean;
  action?: { label: string; onPress: () => void };
}

function turnOf(bid: YourBid, productId: number): Turn {
  const { rank, expDate } = bid;
  const notice = (type: Exclude<SideStatusCardType, "custom">, text: ReactNode) => (
    <SideStatusCard type={type}>{text}</SideStatusCard>
  );
  const bought = {
    notice: notice("success", "Kamu berhasil checkout barang ini."),
    action: { label: "Lihat Detail Pesanan", onPress: () => openPurchaseList("all") },
  };
  // The `Record` type demands an entry for each status, so a new status can't be forgotten. All
  // entries are built on each call, but only the chosen one is rendered, so the countdown of
  // `WaitingNote` runs only while waiting. In `toPay`, rank 1 gets no notice, as nobody came
  // before them.
  const turns: Record<TurnStatus, Turn> = {
    waiting: { notice: notice("success", <WaitingNote rank={rank} deadline={expDate} />) },
    toPay: {
      notice: rank > 1 && notice("success", <TurnHasCome rank={rank} />),
      showsDeadline: true,
      action: { label: "Checkout Now", onPress: () => void checkOut(productId) },
    },
    ordered: bought,
    bought,
    missed: {
      notice: notice("danger", "Kamu gagal melakukan pembayaran tikung."),
      hasFailed: true,
      showsDeadline: true,
    },
    sold: { notice: notice("danger", "Barang ini sudah terjual."), hasFailed: true },
  };
  const status = turnStatusOf(bid);
  return status ? turns[status] : {};
}

/** Opens the queue, where the member checks out, or the unpaid order if the product is ordered already. */
async function checkOut(productId: number) {
  // a failed check counts as "not ordered", since the queue checks again before the member can order
  const hasOrdered = await whileWaiting((left) => openUnpaidTurn(productId, left).catch(() => false));
  // Only a definite false opens the queue. If the result is true, an unpaid order was found and
  // `openUnpaidTurn` has taken care of it; if there is no result, nothing more is opened.
  if (hasOrdered === false) openQueue();
}

/**
 * A component of its own, because `turnOf` is a plain function that can't call the countdown hook.
 * It also confines the redrawing on each tick to this sentence.
 */
function WaitingNote({ rank, deadline }: { rank: number; deadline: string }) {
  const secondsLeft = useCountdown(parseDateOrNow(deadline));
  return (
    <>
      Kamu bisa melakukan pembayaran barang ini jika <BiddersAbove rank={rank} /> tidak melakukan pembayaran dalam{" "}
      <b className="font-semibold tabular-nums">{formatClock(secondsLeft)}</b>
    </>
  );
}
