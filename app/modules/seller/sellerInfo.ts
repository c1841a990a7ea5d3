import { containsEmoji } from "@/ui/format/texts";
import { postalCodeOf, type StoreAddress } from "./storeAddress";

/** Returns a message for each field that can't be saved as it is. */
export function sellerInfoProblems({ address, region }: StoreAddress) {
  const emoji = containsEmoji(address) ? "Alamat tidak boleh mengandung emoji" : undefined;
  return {
    address: address.trim() ? emoji : "Alamat Masih kosong",
    region: region.district ? undefined : "Kecamatan dan kota masih kosong",
    postalCode: postalCodeOf(region) ? undefined : "Kode POS masih kosong",
  };
}

/** The texts of the form: "register" for a new seller, "change" for a store that already has a postal code. */
export const sellerInfoTexts = {
  register: {
    question: { title: "Submit Pendaftaran", message: "Apakah kamu yakin ingin submit pendaftaran?", yes: "Submit" },
    success: { title: "Pendaftaran Seller Berhasil!", message: "Selamat, kamu sudah bisa menjual barang!" },
  },
  change: {
    question: { title: "Ubah Data Seller?", message: "Apakah kamu yakin ingin mengubah data tokomu?", yes: "Ubah" },
    success: { title: "Berhasil!", message: "Selamat, kamu sudah berhasil mengubah data toko!" },
  },
};
