/*
 * Opens a sheet with a fixed Indonesian text about the bidding after a sale. It loads nothing and
 * takes no data from the product, so every figure in it is part of the text and has to be edited
 * by hand when the rules change. The only action is the button that leads back.
 */
import { pushSheet } from "@/core/navigator";
import { usePage } from "@/core/page";
import { BackButton } from "@/ui/bars/AppTopBar";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { AssetImage } from "@/ui/pictures/AssetImage";

/**
 * Explains briefly to a seller why a product was sold for more than its price. This text says that the bidding takes 30
 * minutes, while `SnatchFaqPage` says 45: the marketplace wants both texts that way.
 */
export const openSnatchExplanation = () => pushSheet("snatch-explanation", () => <SnatchExplanation />, "Tikung");

/**
 * The example in the text follows the rule above it: a price of Rp1.000.000 and a winning bid of
 * Rp2.000.000 leave a gain of Rp1.000.000, of which each side gets Rp500.000. It is a string in
 * braces because JSX would not turn `\n` in plain text into line breaks; `whitespace-pre-line`
 * then shows them.
 */
function SnatchExplanation() {
  // A hook works only while a component renders, so the page is taken here and not in
  // `openSnatchExplanation`, which can be called from an event handler.
  const page = usePage();
  // The column scrolls as a whole. `*:shrink-0` keeps its parts at full height on a low screen,
  // where flex would otherwise squeeze them.
  return (
    <div className="flex size-full moves-up flex-col overflow-y-auto bg-white pt-(--safe-top) text-12 leading-135 *:shrink-0">
      <span className="absolute top-[calc(16*var(--u)+var(--safe-top))] left-16 z-10 rounded-full bg-white shadow-card [&>button]:p-12">
        <BackButton onPress={() => page.back()} />
      </span>
      <div className="flex justify-center bg-[#eaf1fb] pt-48">
        <AssetImage path="image/tikung-skenario.svg" width={260} />
      </div>
      <div className="flex flex-col gap-16 p-16 text-center">
        <SideStatusCard type="success">
          <p className="text-10">
            Tikung merupakan fitur baru dari Velunda. Dimana semua barang yang telah laku akan masuk kedalam proses
            tikung, dan pembeli dapat menawarkan bid lebih tinggi dari harga terjual.
          </p>
        </SideStatusCard>
        <p>
          Kenapa dinamakan Tikung? Karena durasi berlangsungnya Tikung ini hanya berjalan selama 30 menit saja terhitung
          dari barang terjual pertama kali.
        </p>
        <p>
          Sistem tikung di Velunda memiliki format pembagian 50-50. 50% untuk Velunda, dan 50% untuk pemilik barang.
          50-50 yang dimaksud disini hanya untuk keuntungan dari hasil proses tikung (tidak termasuk harga barang awal).
        </p>
        <p className="whitespace-pre-line">
          {
            "Contoh:\n\nHarga Post Barang Rp1.000.000 Nominal Laku Tikung Rp2.000.000 (Rp1.000.000; 50% Rp500.000 & 50% Rp500.000)"
          }
        </p>
        <SideStatusCard type="warning">
          <div className="flex flex-col gap-4 text-10">
            <b className="font-semibold">Catatan!</b>
            <p>
              Barang Tikung yang telah laku dan dibayar oleh pemenang bid, pembeli pertama akan mendapatkan kembali uang
              yang telah dibayarkan 100% (beserta payment fee).
            </p>
          </div>
        </SideStatusCard>
      </div>
    </div>
  );
}
