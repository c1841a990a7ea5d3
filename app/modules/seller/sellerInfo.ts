import { containsEmoji } from "@/ui/format/texts";
import { postalCodeOf, type StoreAddress } from "./storeAddress";

/** What keeps the seller's data from being saved, for each field in words of its own. */
export function sellerInfoProblems({ address, region }: StoreAddress) {
  const emoji = containsEmoji(address) ? "Alamat tidak boleh mengandung emoji" : undefined;
  return {
    address: address.trim() ? emoji : "Alamat Masih kosong",
    region: region.district ? undefined : "Kecamatan dan kota masih kosong",
    postalCode: postalCodeOf(region) ? undefined : "Kode POS masih kosong",
  };
}

/** Who sells for the first time registers; whoever has a postal code changes what is known. */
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
