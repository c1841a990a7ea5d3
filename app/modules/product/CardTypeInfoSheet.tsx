/*
 * Opens a bottom sheet with a fixed text about two types of cards. The sheet's own close function
 * is handed down to the button in its footer, so the content needs no state and returns no result
 * to the caller.
 */
import { Button } from "@/ui/buttons/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";

/** Explains the difference between graded and raw trading cards. */
export const showCardTypeInfoSheet = () => showBottomSheetView((close) => <CardTypeInfoSheet onClose={close} />);

function CardTypeInfoSheet({ onClose }: { onClose: () => void }) {
  return (
    <SheetFrame footer={<Button label="Ok, Saya Mengerti" onPress={onClose} />}>
      <div className="flex flex-col gap-12 text-12 leading-135">
        <h2 className="text-center font-bold text-14">Jenis Kartu Pokemon</h2>
        <p>
          <b className="font-semibold">Graded Cards:</b> Kartu yang sudah dinilai & disegel oleh grading company (misal:
          PSA, BGS, CGC). Biasanya ada casing transparan & label rating (contoh: PSA 10, BGS 9.5).
        </p>
        <p>
          <b className="font-semibold">Raw Cards:</b> Kartu biasa yang belum di-grading, masih loose (tanpa casing).
        </p>
      </div>
    </SheetFrame>
  );
}
