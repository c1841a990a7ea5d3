/*
 * Asks the seller to agree to the selling terms in a bottom sheet. Both buttons go through the
 * same `close` callback: the left one passes nothing and the right one passes true, so a caller
 * must go on only when the result is true. The closing sentence quotes the label "Upload", so the
 * two have to change together.
 */
import { ButtonPair } from "@/ui/buttons/Button";
import { TermsLink } from "@/ui/forms/terms";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/** Shows the terms of selling. Resolves to true if the seller agrees. */
export const confirmUpload = () =>
  showBottomSheetView<true>((close) => (
    <SheetFrame
      title="Apakah Kamu Yakin?"
      footer={
        <ButtonPair
          left={{ label: "Cek Lagi", onPress: () => close() }}
          right={{ label: "Upload", onPress: () => close(true) }}
        />
      }
    >
      <AssetImage path="image/img_illustration_cancel.svg" height={80} className="mb-12 self-center" />
      <ol className="flex list-outside list-decimal flex-col gap-8 pl-16 text-12 leading-135 marker:font-semibold">
        {terms.map((term) => (
          <li key={term} className="pl-4">
            {term}
          </li>
        ))}
      </ol>
      <p className="mt-12 border-line border-t py-12 text-12 leading-135">
        Dengan mengklik "Upload", saya setuju bahwa saya telah membaca dan menerima syarat diatas &{" "}
        <TermsLink chapter="penjualan">Syarat dan Ketentuan.</TermsLink>
      </p>
    </SheetFrame>
  ));

/**
 * Each text is also the React key of its list item, so no two terms may be the same. The numbers
 * come from the list style and follow the order here. The array may stand below `confirmUpload`
 * because it is read only when the sheet is drawn.
 */
const terms = [
  'Apabila barang laku di tempat lain, harap segera "Tandai Laku" produk kamu agar produk kamu tidak dapat dibeli oleh pembeli di Velunda.',
  "Apabila ragu dengan harga yang ditetapkan, jangan jual disini agar tidak merugikan pihak manapun.",
  "Waktu untuk mengirim barang adalah 48 jam (tanggal merah tidak terhitung).",
  "Tidak mengirim barang dapat berakibat akun kamu terkunci atau bahkan di ban secara permanen.",
  "Ongkir pengiriman dibayar oleh pembeli. Uang ganti ongkir akan disalurkan ke saldo kamu saat transaksi pesanan sudah selesai.",
  "Dilarang membatalkan pesanan dengan alasan lokasi jauh atau sudah bertransaksi diluar Velunda.",
];
