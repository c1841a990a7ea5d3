import { useState } from "react";
import { valueIn } from "@/core/loaded";
import { useBloc, usePageBloc } from "@/core/useBloc";
import type { AddressModel } from "@/modules/profile/address.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { useRenewal } from "@/ui/loading/useRenewal";
import { AddressBloc, AddressEvent } from "../address.bloc";
import { ownDetailsOf } from "../addressDetails";
import { AddressForm } from "./widget/AddressForm";

/** The address book as this form needs it: it outlives an expired session, so that the form stays open. */
class BookOfForm extends AddressBloc {
  static override readonly lifetime = "member";
}

/** Adds an address, or changes the address with this id. */
export default function AddressFormScreen({ address_id: addressId }: { address_id: number | null }) {
  const [addresses, bloc] = useBloc(
    usePageBloc(() => new BookOfForm()),
    (state) => state.addresses,
  );
  const renew = () => bloc.add(AddressEvent.refresh());
  useRenewal(() => addressId !== null && renew());
  return (
    <>
      <AppTopBar title={addressId === null ? "Tambah Alamat" : "Edit Alamat"} />
      <LoadedView of={addresses} retry={renew}>
        {(all) =>
          addressId === null ? (
            <NewAddress isFirst={!all.length} />
          ) : (
            <EditedAddress addressId={addressId} addresses={all} />
          )
        }
      </LoadedView>
    </>
  );
}

function NewAddress({ isFirst }: { isFirst: boolean }) {
  const [member] = useBloc(ProfileBloc, ({ user }) => valueIn(user));
  return <AddressForm begun={isFirst && member ? ownDetailsOf(member) : undefined} />;
}

/** Keeps the form open if the address is deleted on another phone, so that nothing typed is lost. */
function EditedAddress({ addressId, addresses }: { addressId: number; addresses: readonly AddressModel[] }) {
  const latest = addresses.find(({ id }) => id === addressId);
  const [address, setAddress] = useState(latest);
  if (latest && latest !== address) setAddress(latest);
  if (address) return <AddressForm address={address} />;
  return <EmptyState title="Alamat Tidak Ditemukan" message="Alamat ini sudah tidak ada di daftar alamatmu." />;
}
