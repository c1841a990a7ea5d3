/*
 * Shows a card while the bidding runs and nothing once no seconds are left. The remaining time is
 * formatted once and handed to `noticeOf` as an element, so each sentence can place it where its
 * wording needs it.
 */
import type { ReactNode } from "react";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { useCountdown } from "@/ui/countdown";
import { formatPaddedUnits } from "@/ui/format/timeLeft";
import { TermsLink } from "@/ui/forms/terms";
import type { Standing } from "../../bids";

/** Tells the user what the bidding means for them and how much time is left. */
export function SnatchNotice({ endsAt, standing }: { endsAt: Date; standing: Standing }) {
  const secondsLeft = useCountdown(endsAt);
  // Stands after the hook, since React needs the same hooks to run on each render.
  if (!secondsLeft) return null;
  const timeLeft = <b className="whitespace-nowrap font-semibold tabular-nums">{formatPaddedUnits(secondsLeft)}</b>;
  return (
    <SideStatusCard type={standing.isOvertaken ? "danger" : "success"}>
      <p className="text-10">{noticeOf(standing, timeLeft)}</p>
      <p className="text-10">
        Lihat rules Tikung Barang, <TermsLink chapter="tikung">klik disini</TermsLink>
      </p>
    </SideStatusCard>
  );
}

/**
 * The order of the tests matters: a buyer who was overtaken reads about the refund whatever their
 * rank. After that, a rank marks a bidder, and null marks someone who is invited to bid.
 */
function noticeOf({ isOvertaken, rank }: Standing, timeLeft: ReactNode) {
  if (isOvertaken) {
    return (
      <>
        Barang kamu ditikung, pembayaran kamu akan segera dikembalikan ke saldo Velunda dalam {timeLeft} apabila proses
        tikung berhasil
      </>
    );
  }
  if (rank !== null) return <>Waktu tikung akan berakhir dalam {timeLeft}</>;
  return <>Barang ini sudah terjual, kamu dapat menikung barang ini sebelum {timeLeft}</>;
}
