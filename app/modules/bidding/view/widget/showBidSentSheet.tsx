import { Button } from "@/ui/buttons/Button";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/** Confirms that a bid was sent. The promise resolves when the member closes the sheet, in whichever way. */
export const showBidSentSheet = () =>
  showBottomSheetView(
    (close) => (
      <SheetFrame align="center" footer={<Button label="Lihat Produk" variant="outlined" onPress={() => close()} />}>
        <AssetImage path="image/success.svg" height={160} className="max-w-full" />
        <h2 className="pt-16 font-semibold text-16">Bid Terkirim</h2>
        <p className="pt-4 text-center text-12">Terus pantau pengajuan bid kamu ya!</p>
      </SheetFrame>
    ),
    { dismissible: false, draggable: false },
  );
