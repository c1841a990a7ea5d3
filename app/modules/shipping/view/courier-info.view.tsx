/*
 * Shows a fixed list of tips as numbered cards, without loading data or keeping state.
 */
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { pageBody } from "@/ui/pages/pageBody";

/**
 * The position in this list gives the number on the card: the tip at index 0 is shown as 1. The
 * text itself is the React key, so two tips must not have the same wording.
 */
const tips = [
  "Penjual sudah tidak perlu bayar ongkos pengiriman ke driver GOJEK.",
  "Saat penjemputan paket, disarankan untuk mengambil foto tanda pengenal driver beserta dengan driver dan barang yang akan dikirim. Pihak driver juga diperkenankan untuk mengambil foto barang yang akan dikirim sebagai bukti penjemputan.",
];

/** Tips for a seller whose parcel is picked up by motorcycle. */
export default function CourierInfoPage() {
  return (
    <>
      <AppTopBar title="Informasi Terkait Kurir" />
      <ol className={`${pageBody} gap-12 px-16 pt-8 pb-16`}>
        {tips.map((tip, index) => (
          <li key={tip} className="flex items-start gap-12 rounded-8 border border-line p-12 text-12 leading-135">
            <span className="flex size-28 shrink-0 items-center justify-center rounded-full bg-star/15 font-semibold text-star">
              {index + 1}
            </span>
            <span className="min-w-0 flex-1 self-center">{tip}</span>
          </li>
        ))}
      </ol>
    </>
  );
}
