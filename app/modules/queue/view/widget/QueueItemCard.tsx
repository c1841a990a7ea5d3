/*
 * Draws one queue entry and sends taps on its button to `QueueBloc`, which decides where they
 * lead. The wording comes from `turnOf`, `rankAhead` and `turnStatusOf`, while the clocks count
 * down to the moment given by `turnChangesAt`. The cards share the state of `QueueBloc` and
 * `CheckoutBloc`, so work started from one card also blocks the buttons of the others.
 */
import { Fragment, type ReactNode } from "react";
import { useBloc } from "@/core/useBloc";
import { TurnHasCome } from "@/modules/bidding/BiddersAbove";
import { turnChangesAt, turnStatusOf } from "@/modules/bidding/paymentTurn";
import { CheckoutBloc } from "@/modules/checkout/checkout.bloc";
import { Button } from "@/ui/buttons/Button";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { useCountdown } from "@/ui/countdown";
import { formatDate } from "@/ui/format/dates";
import { formatRupiah } from "@/ui/format/numbers";
import { formatClock, paddedUnits } from "@/ui/format/timeLeft";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { isTurnToPay, QueueBloc, QueueEvent } from "../../queue.bloc";
import type { QueueModel } from "../../queue.model";
import { rankAhead, turnOf } from "../../queueTurn";

/** The card of a product that the member has bid for. Its button leads to the payment or opens the product. */
export function QueueItemCard({ entry }: { entry: QueueModel }) {
  const [selected, bloc] = useBloc(QueueBloc, (state) => state.selectedQueue);
  // The checkout keeps its own list of what it is preparing, so it has to be watched besides
  // `selectedQueue`.
  const [isPreparing] = useBloc(CheckoutBloc, (state) => state.preparing.length > 0);
  // Disables the button on each card, while the spinner also needs a matching product. If
  // `selected` is 7, the card of product 7 spins and the card of product 9 is only disabled.
  const isBusy = selected !== null || isPreparing;
  const act = () => void bloc.add(QueueEvent.itemTapAction({ model: entry }));
  const { createdAt, hasRead, name, imagePath, qty, amountBid } = entry;
  const { chip } = turnOf(entry);
  // The bloc applies the same test when the button is pressed, so the label "Checkout" and the
  // path to the payment stay in step. A separate condition here could let them drift apart.
  const mustPay = isTurnToPay(entry);
  // Shown only when it isn't the member's turn to pay. A waiting bidder at rank 3 reads "Menunggu
  // 2 Antrian", and one at rank 2 reads "Menunggu 1 Antrian".
  const caption = turnStatusOf(entry) === "missed" ? "Terlewatkan" : `Menunggu ${rankAhead(entry)} Antrian`;
  return (
    <article className="relative flex flex-col gap-12 rounded-8 border border-line bg-white p-12 text-12 leading-135">
      <header className="flex items-center gap-8">
        <span className="flex-1 text-ink-300">{createdAt && formatDate(createdAt, "short")}</span>
        {hasRead === 0 && (
          <span className="size-6 rounded-full bg-[#f44336]">
            <span className="sr-only">Baru</span>
          </span>
        )}
        <span className="rounded-4 bg-[#f890171f] px-8 py-2 text-10 text-[#f89017]">{chip}</span>
      </header>
      <div className="flex gap-12">
        <NetworkImageView url={imagePath} className="size-48 rounded-8" />
        <div className="flex min-w-0 flex-1 flex-col gap-4">
          <h2 className="truncate font-medium">{name}</h2>
          <span className="text-ink-300">
            {qty ?? 1} x {formatRupiah(amountBid)}
          </span>
        </div>
      </div>
      <TurnNotice entry={entry} />
      <footer className="flex flex-col gap-4">
        <span className="text-10 text-ink-300">Antrian</span>
        <div className="flex items-center justify-between gap-12">
          {mustPay ? (
            <span className="flex flex-wrap items-center gap-4">
              Checkout Sebelum <TurnClock entry={entry} />
            </span>
          ) : (
            <span>{caption}</span>
          )}
          <span className="w-120 shrink-0 *:after:absolute *:after:inset-0">
            <Button
              label={mustPay ? "Checkout" : "Lihat Detail"}
              variant={mustPay ? "filled" : "outlined"}
              height={32}
              enabled={!isBusy}
              loading={isBusy && selected === entry.productId}
              onPress={act}
            />
          </span>
        </div>
      </footer>
    </article>
  );
}

/**
 * Explains the state of the turn in a coloured strip, or draws nothing if `turnOf` gives no
 * notice, as for a bought product.
 */
function TurnNotice({ entry }: { entry: QueueModel }) {
  // A `type` other than "auction", even a missing one, reads as "tikung" in the text for a missed
  // turn.
  const { rank, type } = entry;
  const { notice } = turnOf(entry);
  if (!notice) return null;
  // The null check above narrows the type of `notice`, so a notice added to `turnOf` without a
  // text here fails to compile. All the elements are created, but only the chosen one is mounted,
  // so the countdown in `TimeLeft` runs only for `waiting`.
  const texts: Record<typeof notice, ReactNode> = {
    won: (
      <>
        Selamat kamu menempati <b className="font-semibold">Rank #{rank}</b>
      </>
    ),
    next: <TurnHasCome rank={rank} />,
    waiting: (
      <>
        Kamu bisa melakukan pembayaran barang ini jika <b className="font-semibold">Bidder Rank #{rankAhead(entry)}</b>{" "}
        tidak melakukan pembayaran dalam{" "}
        <b className="font-semibold tabular-nums">
          <TimeLeft entry={entry} />
        </b>
      </>
    ),
    missed: `Kamu gagal melakukan pembayaran ${type === "auction" ? "auction" : "tikung"}.`,
    sold: "Barang ini sudah terjual",
  };
  // `won`, `next` and `waiting` get the success look, since the member can still pay or may yet
  // get the chance.
  const isBad = notice === "missed" || notice === "sold";
  return <SideStatusCard type={isBad ? "danger" : "success"}>{texts[notice]}</SideStatusCard>;
}

/**
 * Shows the time until the turn changes as running text, or nothing if that moment is unknown.
 */
function TimeLeft({ entry }: { entry: QueueModel }) {
  const until = turnChangesAt(entry);
  // Hooks must run on every render, so the countdown can't be skipped when `until` is null. The
  // date in 1970 only fills the argument, as the next line then returns null.
  const secondsLeft = useCountdown(until ?? new Date(0));
  return until && formatClock(secondsLeft);
}

/** Counts down the time left to pay. The hours are shown only while there are any. */
function TurnClock({ entry }: { entry: QueueModel }) {
  // An unknown moment is replaced by a date in 1970, long past. Unlike `TimeLeft`, this clock has
  // no check for null and still draws whatever units `paddedUnits` returns.
  const secondsLeft = useCountdown(turnChangesAt(entry) ?? new Date(0));
  const box = "rounded-4 bg-[#f890171f] px-4 py-2 font-semibold text-[#f89017] tabular-nums";
  return (
    <span role="timer" className="flex items-center gap-2 text-10">
      {paddedUnits(secondsLeft).map(([digits, unit]) => (
        <Fragment key={unit}>
          <span className={box}>{digits}</span>
          {unit}
        </Fragment>
      ))}
    </span>
  );
}
