/*
 * Offers the further actions for one address in a bottom sheet: make it the primary one, edit it
 * or delete it. Editing opens the form route, while the other two send an event to the shared
 * AddressBloc, which is fetched with read because no component and so no hook is at work here.
 * Deleting asks for confirmation first.
 */
import { read } from "@/core/blocs";
import type { AddressModel } from "@/modules/profile/address.model";
import { askToConfirm } from "@/ui/popups/askToConfirm";
import { closingFirst, showListBottomSheet } from "@/ui/popups/showListBottomSheet";
import { AddressBloc, AddressEvent } from "../../address.bloc";
import { openAddressForm } from "../../openAddressForm";
import { orDash } from "./AddressCard";

/** Lists the actions for an address that is not the primary one. */
export function showAddressActions(address: AddressModel, addressId: number) {
  // The id is passed beside the address because the model's own id may be null, while the events
  // need a number.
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

async function confirmDeleteAddress(address: AddressModel, addressId: number) {
  const isSure = await askToConfirm({
    title: "Hapus alamat",
    children: (
      <div className="flex flex-col gap-4 text-12 leading-135">
        <p className="font-semibold">{orDash(address.addressAlias)}</p>
        <p className="font-medium">{orDash(address.receipientAs)}</p>
        <p>{orDash(address.addressName)}</p>
        <p className="text-ink-300">
          {orDash(address.districtName)}, {orDash(address.cityName)}{" "}
          <span className="font-semibold">{orDash(address.postalCode)}</span>
        </p>
      </div>
    ),
    yes: "Hapus",
    no: "Batal",
    isDangerous: true,
  });
  // The delete event is sent only after a yes; any falsy answer leaves the address alone.
  if (isSure) read(AddressBloc).add(AddressEvent.deleteAddress({ addressId }));
}
