/*
 * Gives each kind of popup a button that opens it with sample text, so that its look and closing
 * can be tried by hand. The handlers ignore what the openers return, except for the loading
 * overlay, whose closing function goes to a timer.
 */
import { Button } from "../buttons/Button";
import { Piece } from "../gallery/GalleryPage";
import { showLoadingOverlay } from "./LoadingOverlay";
import { showListBottomSheet } from "./showListBottomSheet";
import { showMessageSheet } from "./showMessageSheet";
import { showSnackBar } from "./snackBar";

/**
 * `showLoadingOverlay` runs at once on the tap, and `setTimeout` gets the function it returns, so
 * the overlay closes after 1500 ms. Without that timer it would stay, since "back" is blocked by
 * default.
 */
export default function Popups() {
  return (
    <>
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
      <Piece name="showListBottomSheet">
        <Button
          label="Lainnya"
          onPress={() =>
            showListBottomSheet({
              title: "Lainnya",
              entries: [
                { label: "Edit Alamat", onPress: (close) => close() },
                { label: "Hapus Alamat", color: "danger", onPress: (close) => close() },
              ],
            })
          }
        />
      </Piece>
    </>
  );
}
