import { showSnackBar } from "@/ui/snackBar";
import type { AddressModel } from "./address.model";
import { openAddressForm } from "./view/widget/addressActions";

/** As old addresses do. */
export const lacksDistrict = ({ districtId, districtName }: AddressModel) => !districtId && !districtName;

export const withoutDistrict = "Kecamatan di alamat ini belum diisi, jadi kurir belum bisa dipilih.";

/** Says why nothing can be sent to this address, and leads to where that is mended. */
export const tellWithoutDistrict = (address: AddressModel) =>
  showSnackBar(withoutDistrict, {
    kind: "error",
    action: { label: "Lengkapi", onPress: () => completeAddress(address) },
  });

export const completeAddress = ({ id }: AddressModel) => id !== null && openAddressForm(id);
