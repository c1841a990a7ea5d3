/*
 * Draws a payment code as a QR picture, lets the member save it, and explains the steps of paying.
 * The code comes from the page's parameter, whereas the deadline comes from the invoice that
 * `WaitingPage` passes in, so the sentence with the deadline is left out if the invoice has none.
 * The screen and the saved picture are made from the same text.
 */
import SaveIcon from "icon:download-simple";
import { useState } from "react";
import { nowDateTime } from "@/core/clock";
import { savePicture } from "@/services/downloads";
import { Spinner } from "@/ui/buttons/Button";
import { tapArea } from "@/ui/buttons/tapArea";
import { QrCode, qrCodePicture } from "@/ui/documents/QrCode";
import { formatDate } from "@/ui/format/dates";
import { SkeletonBox } from "@/ui/loading/SkeletonShimmer";
import { showMessageSheet } from "@/ui/popups/showMessageSheet";
import { WaitingPage } from "./widget/WaitingPage";

/** Shows the QR code that the member scans with a payment app, from this screen or from a saved picture. */
export default function QrisPaymentPage({ qr_string_code: code }: { qr_string_code: string }) {
  // `WaitingPage` expects a function that returns the handler, hence the wrapping. The steps are
  // the same for every invoice, so the argument isn't used.
  return (
    <WaitingPage
      separator=" | "
      explain={() => explain}
      outline={
        <div className="flex flex-col items-center gap-12 p-16">
          <SkeletonBox className="size-200 rounded-8" />
          <SkeletonBox className="h-12 w-120 rounded-4" />
          <SkeletonBox className="h-16 w-240 rounded-4" />
          <SkeletonBox className="h-32 w-full rounded-4" />
        </div>
      }
    >
      {({ expiredAt }) => (
        <div className="flex flex-col items-center gap-12 p-16 text-center text-12 leading-135">
          <div className="size-200 rounded-8 border border-line p-12">
            <QrCode text={code} label="QRIS" />
          </div>
          <SaveLink code={code} />
          {expiredAt && (
            <p>
              QRIS diatas Berlaku hingga {formatDate(expiredAt, "long")} {formatDate(expiredAt, "time")}
            </p>
          )}
          <p className="text-grey-mid">
            Menerima pembayaran dari aplikasi apapun yang dapat melakukan pembayaran melalui QRIS
          </p>
        </div>
      )}
    </WaitingPage>
  );
}

/**
 * While a picture is being saved, a spinner replaces the button, so a second tap can't start
 * another save.
 */
function SaveLink({ code }: { code: string }) {
  const [isSaving, setSaving] = useState(false);
  const save = async () => {
    setSaving(true);
    // The time in milliseconds is part of the file name, so that pictures saved one after the
    // other get different names.
    await savePicture(qrCodePicture(code, `qrcode_${nowDateTime().getTime()}.png`));
    setSaving(false);
  };
  if (isSaving) return <Spinner />;
  return (
    <button type="button" onClick={save} className={`flex items-center gap-4 font-semibold text-brand ${tapArea}`}>
      Download QRIS
      <SaveIcon className="size-18" />
    </button>
  );
}

function explain() {
  showMessageSheet({
    title: "Cara Pembayaran",
    message: steps.map((step, index) => `${index + 1}. ${step}`).join("\n"),
    buttonText: "Oke",
    fullHeight: true,
    align: "start",
  });
}

/**
 * The order matters: `explain` numbers the steps by their position, from 1, and puts each on a
 * line of its own.
 */
const steps = [
  "Buka aplikasi pembayaran yang mendukung QRIS.",
  "Pilih menu pembayaran QRIS.",
  "Scan atau unduh QRIS dari aplikasi Velunda.",
  "Selesaikan pembayaran.",
  "Kembali ke aplikasi Velunda dan lihat status pembayaran, jika pembayaran belum selesai kamu bisa klik tombol ‘Cek Status Bayar’ untuk melihat status terkini.",
];
