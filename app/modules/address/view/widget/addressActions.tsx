import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { ButtonPair } from "@/ui/Button";
import { SheetFrame, showBottomSheetView } from "@/ui/sheet";
import { closingFirst, showListBottomSheet } from "@/ui/showListBottomSheet";
import { AddressBloc, AddressEvent } from "../../address.bloc";
import type { AddressModel } from "../../address.model";
import { orDash } from "./AddressCard";

export const openNewAddress = () => void pushNamedRoute("add-address");
export const openAddressForm = (addressId: number) => void pushNamedRoute("add-address", { address_id: addressId });

/** What can be done with an address that isn't the primary one. */
export function showAddressActions(address: AddressModel, addressId: number) {
  const makePrimary = () => void read(AddressBloc).add(AddressEvent.updatePrimaryAddress({ addressId }));
  showListBottomSheet({
    title: "Lainnya",
    entries: [
      { label: "Jadikan Alamat Utama", onPress: closingFirst(makePrimary) },
      { label: "Edit Alamat", onPress: closingFirst(() => openAddressForm(addressId)) },
      { label: "Hapus Alamat", onPress: closingFirst(() => confirmDeleteAddress(address, addressId)) },
    ],
  });
}

function confirmDeleteAddress(address: AddressModel, addressId: number) {
  showBottomSheetView(
    (close) => {
      const remove = () => {
        close();
        read(AddressBloc).add(AddressEvent.deleteAddress({ addressId }));
      };
      return (
        <SheetFrame
          footer={
            <ButtonPair
              left={{ label: "Batal", onPress: close }}
              right={{ label: "Hapus", color: "danger", onPress: remove }}
            />
          }
        >
          <h2 className="pb-12 font-semibold text-14">Hapus alamat</h2>
          <div className="flex flex-col gap-4 text-12 leading-135">
            <p className="font-semibold">{orDash(address.addressAlias)}</p>
            <p className="font-medium">{orDash(address.receipientAs)}</p>
            <p>{orDash(address.addressName)}</p>
            <p className="text-grey">
              {orDash(address.districtName)}, {orDash(address.cityName)}{" "}
              <span className="font-semibold">{orDash(address.postalCode)}</span>
            </p>
          </div>
        </SheetFrame>
      );
    },
    { maxHeight: "50%" },
  );
}
