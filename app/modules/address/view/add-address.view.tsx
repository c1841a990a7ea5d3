import { useState } from "react";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { EmptyState } from "@/ui/EmptyState";
import { LoadedView } from "@/ui/LoadedView";
import { AddressBloc, AddressEvent } from "../address.bloc";
import type { AddressModel } from "../address.model";
import { AddressForm } from "./widget/AddressForm";

/** Adds an address, or changes the one with this id. */
export default function AddressFormScreen({ address_id: addressId }: { address_id: number | null }) {
  const [addresses, bloc] = useBloc(AddressBloc, (state) => state.addresses);
  return (
    <>
      <AppTopBar title={addressId === null ? "Tambah Alamat" : "Edit Alamat"} />
      {addressId === null ? (
        <AddressForm />
      ) : (
        <LoadedView of={addresses} retry={() => bloc.add(AddressEvent.refresh())}>
          {(all) => <EditedAddress addressId={addressId} addresses={all} />}
        </LoadedView>
      )}
    </>
  );
}

/** The address as it was on opening: a newer book never replaces what is being typed. */
function EditedAddress({ addressId, addresses }: { addressId: number; addresses: readonly AddressModel[] }) {
  const [address] = useState(() => addresses.find(({ id }) => id === addressId));
  if (address) return <AddressForm address={address} />;
  return <EmptyState title="Alamat Tidak Ditemukan" message="Alamat ini sudah tidak ada di daftar alamatmu." />;
}
