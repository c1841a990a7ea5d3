/*
 * Shows a price as a full-width band that opens an explanation in a bottom sheet. The band and the
 * sheet take their background from the same shared class string, so a change to it affects both.
 * Nothing is loaded here, and the price is only formatted.
 */
import ChevronIcon from "icon:caret-right";
import type { Amount } from "@/core/money";
import { Button } from "@/ui/buttons/Button";
import { formatRupiah } from "@/ui/format/numbers";
import { showBottomSheetView } from "@/ui/popups/sheet";
import { curatedGround } from "../../curatedGround";

/** A price that Velunda's own experts have checked. A tap explains what that means. */
export function CuratedPrice({ price }: { price: Amount }) {
  // The sheet helper hands its own close function to the content, which passes it on to the button
  // inside; the band keeps no open or closed state.
  return (
    <button
      type="button"
      onClick={() => showBottomSheetView((close) => <CuratedPriceInfo onClose={close} />)}
      className={`flex items-center gap-12 px-16 py-12 text-left text-white leading-none active:opacity-90 ${curatedGround}`}
    >
      <span className="line-clamp-2 flex-1 font-semibold text-16">{formatRupiah(price)}</span>
      <span className="font-medium font-mono text-14 tracking-widest">CURATED</span>
      <ChevronIcon className="size-18" />
    </button>
  );
}

function CuratedPriceInfo({ onClose }: { onClose: () => void }) {
  // The bottom padding adds the device's safe area to the usual spacing, which keeps the button
  // clear of the screen's lower edge.
  return (
    <div
      className={`flex flex-col gap-24 rounded-t-8 p-16 pt-32 pb-[calc(16*var(--u)+var(--safe-bottom))] text-white ${curatedGround}`}
    >
      <h2 className="font-semibold text-24">
        Apa itu
        <br />
        Curated Price?
      </h2>
      <div className="flex flex-col gap-16 rounded-8 bg-black/30 p-16 backdrop-blur-sm">
        <p className="text-14 leading-135">
          Merupakan barang dengan harga yang sudah dikurasi oleh tim Velunda dan dijamin harga terbaik di pasaran.
        </p>
        <Button label="Tutup" onPress={onClose} />
      </div>
    </div>
  );
}
