/*
 * Presents a sheet with two ways out: closing it, or closing it and going on to `openNewAddress`.
 * `showNoAddressSheet` discards the promise of the sheet, so a caller can't wait for the member's
 * choice.
 */
import { usePage } from "@/core/page";
import { ButtonPair } from "@/ui/buttons/Button";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { openNewAddress } from "./openAddressForm";

/** Tells buyers that they have to add an address first. */
export const showNoAddressSheet = () => void showBottomSheetView(() => <NoAddressSheet />);

function NoAddressSheet() {
  const page = usePage();
  const add = () => {
    // Closing comes first, so that the sheet doesn't stay behind whatever `openNewAddress` shows.
    page.close();
    openNewAddress();
  };
  return (
    <SheetFrame
      align="center"
      footer={
        <ButtonPair
          gap={10}
          left={{ label: "Nanti Saja", onPress: () => page.close() }}
          right={{ label: "Tambah Alamat", onPress: add }}
        />
      }
    >
      <AssetImage path="image/address.svg" height={250} className="max-w-full" />
      <h2 className="font-bold text-16">Kamu Belum Punya Daftar Alamat</h2>
      <p className="pt-8 text-center text-12 text-ink-300">Tambah alamat kamu untuk bisa bertransaksi.</p>
    </SheetFrame>
  );
}
