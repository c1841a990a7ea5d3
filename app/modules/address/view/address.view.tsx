/*
 * Shows the member's address book and the ways into adding, editing and managing an address. The
 * screen reads the list from AddressBloc and hands it to AddressBook through LoadedView, which
 * draws either an invitation to add a first address or the cards. Pulling down, retrying and
 * useRenewal share one refresh event, while opening the page sends a started event. Changes aren't
 * made here: the buttons open the form route or the sheet of further actions.
 */
import AddIcon from "icon:plus";
import { useEffect } from "react";
import { useBloc } from "@/core/useBloc";
import type { AddressModel } from "@/modules/profile/address.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { Button } from "@/ui/buttons/Button";
import { MoreButton } from "@/ui/buttons/MoreButton";
import { SectionBand } from "@/ui/content/DividerLine";
import { MenuRow } from "@/ui/content/MenuRow";
import { EmptyState } from "@/ui/loading/EmptyState";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { AddressBloc, AddressEvent } from "../address.bloc";
import { openAddressForm, openNewAddress } from "../openAddressForm";
import { AddressCard } from "./widget/AddressCard";
import { showAddressActions } from "./widget/addressActions";

export default function AddressBookScreen() {
  const [addresses, bloc] = useBloc(AddressBloc, (state) => state.addresses);
  const refresh = () => bloc.add(AddressEvent.refresh());
  // the addresses that another page has loaded earlier may be outdated by now
  useEffect(() => void bloc.add(AddressEvent.started()), [bloc]);
  useRenewal(refresh);
  return (
    <>
      <AppTopBar title="Alamat" />
      <PullToRefresh onRefresh={refresh}>
        <LoadedView
          of={addresses}
          retry={refresh}
          skeleton={<Skeleton preset="cardList" count={3} cardHeight={170} gap={12} />}
        >
          {(all) => <AddressBook addresses={all} />}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

function AddressBook({ addresses }: { addresses: readonly AddressModel[] }) {
  // The length is tested on a list that LoadedView has handed over, so zero means an empty address
  // book and not one still to be fetched.
  if (!addresses.length) {
    return (
      <EmptyState
        picture="image/address.svg"
        title="Kamu Belum Punya Daftar Alamat"
        message="Tambah alamat kamu untuk bisa bertransaksi."
        button={{ label: "Tambah Alamat", icon: AddIcon, onPress: openNewAddress }}
      />
    );
  }
  return (
    <>
      <div className="px-16">
        <MenuRow icon={AddIcon} title="Tambah Alamat Baru" onPress={openNewAddress} />
      </div>
      <SectionBand />
      <ul className="flex flex-col gap-12 p-16">
        {addresses.map((address) => (
          <li key={address.id}>
            <AddressCard address={address} actions={<AddressActions address={address} />} />
          </li>
        ))}
      </ul>
    </>
  );
}

/** The primary address can be edited, but not deleted. */
function AddressActions({ address }: { address: AddressModel }) {
  // Taking id out as a constant lets the null check below hold inside the press handlers too,
  // where a number is needed.
  const { id, isSelected } = address;
  // Without an id neither the form nor the further actions could tell which address is meant, so
  // the card gets no buttons.
  if (id === null) return null;
  return (
    <>
      <Button label="Edit Alamat" variant="outlined" onPress={() => openAddressForm(id)} />
      {isSelected !== 1 && <MoreButton onPress={() => showAddressActions(address, id)} />}
    </>
  );
}
