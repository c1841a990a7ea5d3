import type { AddressModel } from "@/modules/profile/address.model";
import { showSnackBar } from "@/ui/popups/snackBar";
import { openAddressForm } from "./openAddressForm";

/** True if the address has no district, as some old addresses do. */
export const lacksDistrict = ({ districtId, districtName }: AddressModel) => !districtId && !districtName;

export const withoutDistrict = "Kecamatan di alamat ini belum diisi, jadi kurir belum bisa dipilih.";

/** Explains why no courier can be chosen for this address, and offers to complete it. */
export const tellWithoutDistrict = (address: AddressModel) =>
  showSnackBar(withoutDistrict, {
    kind: "error",
    action: { label: "Lengkapi", onPress: () => completeAddress(address) },
  });

export const completeAddress = ({ id }: AddressModel) => id !== null && openAddressForm(id);
