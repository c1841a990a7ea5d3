import AddIcon from "icon:plus";
import { useEffect, useRef, useState } from "react";
import { useBloc } from "@/core/useBloc";
import type { AddressModel } from "@/modules/profile/address.model";
import { IconTextLink } from "@/ui/buttons/IconTextLink";
import { DividerLine } from "@/ui/content/DividerLine";
import { LoadedView } from "@/ui/loading/LoadedView";
import { SheetFrame } from "@/ui/popups/sheet";
import { AddressBloc, AddressEvent } from "./address.bloc";
import { openNewAddress } from "./openAddressForm";
import { SelectableAddressCard } from "./view/widget/AddressCard";

interface AddressChoiceSheetProps {
  /** The address that is chosen when the sheet opens. */
  selected?: AddressModel | null;
  /** The sheet stays open until the caller closes it. */
  onSelected: (address: AddressModel) => void;
}

/** Lets a member choose the address for a parcel. */
export function AddressChoiceSheet({ selected = null, onSelected }: AddressChoiceSheetProps) {
  const [addresses, bloc] = useBloc(AddressBloc, (state) => state.addresses);
  // loads the addresses again, because some may have been deleted on another phone
  useEffect(() => void bloc.add(AddressEvent.started()), [bloc]);
  const [choice, setChoice] = useState(selected);
  const report = useRef<ReturnType<typeof setTimeout>>(undefined);
  const choose = (address: AddressModel) => {
    setChoice(address);
    clearTimeout(report.current);
    report.current = setTimeout(() => onSelected(address), timeToSeeIt);
  };
  return (
    <SheetFrame>
      <div className="flex max-h-[50vh] flex-col">
        <div className="flex items-center justify-between pr-8 pb-20">
          <h2 className="font-bold text-14">Alamat Pengiriman</h2>
          <IconTextLink icon={AddIcon} label="Tambah" tinted onPress={openNewAddress} />
        </div>
        <DividerLine />
        <LoadedView of={addresses} retry={() => bloc.add(AddressEvent.refresh())} failure="section">
          {(all) => (
            <ul className="flex min-h-0 flex-col gap-14 overflow-y-auto overscroll-contain pt-12 pb-14">
              {all.map((address) => (
                <li key={address.id}>
                  <SelectableAddressCard
                    address={address}
                    chosen={address.id === choice?.id}
                    onPress={() => choose(address)}
                  />
                </li>
              ))}
            </ul>
          )}
        </LoadedView>
      </div>
    </SheetFrame>
  );
}

/** Milliseconds between the tap and `onSelected`, so that the member sees the mark move. */
const timeToSeeIt = 100;
