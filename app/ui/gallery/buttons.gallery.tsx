/*
 * Draws the kit's buttons in their variants, plus buttons that open a message sheet, snack bars
 * and a loading overlay. `GalleryPage` finds the module by its file name, shows its default export
 * as the group `buttons`, and loads it only when that group is drawn. The popups are started by
 * function calls in the press handlers, so nothing of them is in the tree returned here.
 */
import CartIcon from "icon:shopping-cart-simple";
import { Button, ButtonPair } from "../Button";
import { showLoadingOverlay } from "../LoadingOverlay";
import { showMessageSheet } from "../showMessageSheet";
import { showSnackBar } from "../snackBar";
import { Piece } from "./GalleryPage";

/**
 * For samples that only show their looks: a tap on them has no further effect.
 */
const nothing = () => {};

export default function Buttons() {
  // In the last sample, `showLoadingOverlay` runs at the tap, and what it returns is the function
  // that the timer calls 1.5 seconds later. Wrapped in an arrow function, the overlay would only
  // be requested after that time, and its result would be dropped.
  return (
    <>
      <Piece name="Button">
        <Button label="Beli Sekarang" onPress={nothing} />
        <Button label="Keranjang" variant="outlined" icon={CartIcon} onPress={nothing} />
        <Button label="Batal" variant="light" onPress={nothing} />
        <Button label="Belum bisa" enabled={false} onPress={nothing} />
        <Button label="Belum bisa" variant="outlined" enabled={false} onPress={nothing} />
        <Button label="Menyimpan" loading onPress={nothing} />
      </Piece>
      <Piece name="ButtonPair">
        <ButtonPair left={{ label: "Tutup", onPress: nothing }} right={{ label: "Simpan", onPress: nothing }} />
      </Piece>
      <Piece name="showMessageSheet">
        <Button
          label="Buka pesan"
          onPress={() => showMessageSheet({ title: "Pesanan dikirim", message: "Kurir akan menghubungimu hari ini." })}
        />
      </Piece>
      <Piece name="showSnackBar">
        <Button label="Biasa" onPress={() => showSnackBar("Kode Booking Berhasil Disalin.")} />
        <Button label="Berhasil" onPress={() => showSnackBar("Alamat disimpan.", { kind: "success" })} />
        <Button label="Gagal" onPress={() => showSnackBar("Terjadi kesalahan", { kind: "error" })} />
      </Piece>
      <Piece name="LoadingOverlay">
        <Button label="Tunggu sebentar" onPress={() => setTimeout(showLoadingOverlay("Mohon Tunggu ..."), 1500)} />
      </Piece>
    </>
  );
}
