/*
 * Draws the notices about cancellations and about trading outside the app. The caller decides
 * whether a notice applies; the components here only choose the wording from the status and the
 * reason they are given. A rejected request and a cancellation by the seller share the same card
 * and the same box for the seller's reason.
 */
import type { ReactNode } from "react";
import type { RequestCancelStatusEnum, TransactionModel } from "@/modules/transaction/transaction.model";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { TermsLink } from "@/ui/forms/terms";

/** Shows the state of a request to cancel, while the order still waits for its seller. */
export function CancelRequestNotice({ status, reason }: { status: RequestCancelStatusEnum; reason: string | null }) {
  // The text of this card points to the reason below it, so the box is drawn even without a
  // reason, with "-" in it.
  if (status === "rejected") {
    return (
      <>
        <EndedCard>Permintaan pembatalan Anda telah ditolak oleh penjual.Lihat Alasan penolakan dibawah Ini </EndedCard>
        <SellersReason reason={reason ?? "-"} />
      </>
    );
  }
  // Every status except "rejected" arrives here. "pending" says that the seller still has to
  // agree, and anything else says that the money is back in the balance, so a new status needs a
  // branch of its own before this one.
  return (
    <SideStatusCard type="custom" backgroundColor="rgb(58 112 197 / 0.2)" sideColor="var(--color-brand)">
      <p className="font-medium">
        {status === "pending"
          ? "Pengajuan pembatalan berhasil diajukan, menunggu persetujuan Penjual. Lihat "
          : "Dana dikembalikan ke saldo Velunda "}
        <TermsLink>Syarat dan Ketentuan</TermsLink> Velunda
      </p>
    </SideStatusCard>
  );
}

/** Says that the seller has cancelled the order and that the buyer gets the money back. */
export function SellerCancelledNotice({ order: { cancellationReason } }: { order: TransactionModel }) {
  // Here the card does not mention a reason, so a null or empty one leaves out the box altogether.
  return (
    <>
      <EndedCard>Pesanan dibatalkan oleh penjual, dana akan dikembalikan ke saldo Velunda</EndedCard>
      {cancellationReason && <SellersReason reason={cancellationReason} />}
    </>
  );
}

const EndedCard = ({ children }: { children: ReactNode }) => (
  <SideStatusCard type="custom" backgroundColor="#feeedb" sideColor="var(--color-danger)">
    <p className="font-medium">{children}</p>
  </SideStatusCard>
);

const SellersReason = ({ reason }: { reason: string }) => (
  <div className="flex flex-col gap-4 rounded-4 border border-line p-12 text-12 leading-135">
    <h3 className="font-medium">Alasan Penjual</h3>
    <p className="break-words">{reason}</p>
  </div>
);

/** Warns of people who want to trade outside the app. */
export const SafetyWarning = () => (
  <SideStatusCard type="danger">
    Transaksi aman hanya di Velunda Hindari ajakan bertransaksi di luar aplikasi. Tindakan tersebut berisiko tinggi dan
    rentan penipuan. Gunakan fitur Chat dan Komplain jika ada masalah.{" "}
    <TermsLink chapter="komplain">Baca Panduan Disini.</TermsLink>
  </SideStatusCard>
);
