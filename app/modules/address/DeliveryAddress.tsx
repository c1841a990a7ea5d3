import PinIcon from "icon:map-pin-fill";
import { valueIn } from "@/core/loaded";
import { useBlocListener } from "@/core/useBloc";
import { showBottomSheetView } from "@/ui/sheet";
import { TextLink } from "@/ui/TextLink";
import { AddressChoiceSheet } from "./AddressChoiceSheet";
import { AddressBloc } from "./address.bloc";
import type { AddressModel } from "./address.model";
import { completeAddress, lacksDistrict, tellWithoutDistrict, withoutDistrict } from "./incompleteAddress";
import { lineOf, orDash } from "./view/widget/AddressCard";
import { openNewAddress } from "./view/widget/addressActions";

interface DeliveryAddressProps {
  address: AddressModel | null;
  /** Another one, or the same after a correction in the address book. */
  onChange: (address: AddressModel) => void;
}

/** Where goods are sent, and the way to another address. */
export function DeliveryAddress({ address, onChange }: DeliveryAddressProps) {
  useBlocListener(AddressBloc, (_, { addresses }) => {
    const book = valueIn(addresses);
    const present = address ? book?.find(({ id }) => id === address.id) : book?.[0];
    if (present && !isSamePlace(present, address)) onChange(present);
  });
  const choose = async () => {
    const chosen = await showBottomSheetView<AddressModel>((close) => (
      <AddressChoiceSheet selected={address} onSelected={close} />
    ));
    if (!chosen || isSamePlace(chosen, address)) return;
    if (lacksDistrict(chosen)) tellWithoutDistrict(chosen);
    else onChange(chosen);
  };
  return (
    <section aria-label="Alamat Pengiriman" className="flex flex-col gap-8 text-12 leading-135">
      <div className="flex items-center justify-between gap-12">
        <h2 className="font-semibold text-14">Alamat Pengiriman</h2>
        <span className="shrink-0 text-brand">
          <TextLink standalone onPress={address ? choose : openNewAddress}>
            {address ? "Pilih Alamat Lain" : "Tambah Alamat"}
          </TextLink>
        </span>
      </div>
      {address && <Recipient address={address} />}
    </section>
  );
}

/** An address stays where it is, though another one has become the primary one. */
function isSamePlace(present: AddressModel, address: AddressModel | null): boolean {
  if (!address) return false;
  const { isSelected, updatedAt } = address;
  return present.copyWith({ isSelected, updatedAt }).equals(address);
}

function Recipient({ address }: { address: AddressModel }) {
  const { addressAlias, receipientAs, location } = address;
  return (
    <div className="flex flex-col gap-4">
      <span className="flex items-center gap-4 font-semibold">
        <PinIcon className={`size-16 ${location ? "text-brand" : "text-ink-300"}`} />
        <span className="min-w-0 truncate">{orDash(addressAlias)}</span>
      </span>
      <span className="truncate font-medium">{orDash(receipientAs)}</span>
      <span className="line-clamp-2">{lineOf(address, ", ")}</span>
      {lacksDistrict(address) && (
        <p role="alert" className="text-danger">
          {withoutDistrict} <TextLink onPress={() => completeAddress(address)}>Lengkapi Alamat</TextLink>
        </p>
      )}
    </div>
  );
}
