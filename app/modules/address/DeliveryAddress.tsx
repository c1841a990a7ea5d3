import PinIcon from "icon:map-pin-fill";
import { isLoading, valueIn } from "@/core/loaded";
import { useBloc, useBlocListener } from "@/core/useBloc";
import type { AddressModel } from "@/modules/profile/address.model";
import { TextLink } from "@/ui/buttons/TextLink";
import { useRenewal } from "@/ui/loading/useRenewal";
import { whileWaiting } from "@/ui/popups/LoadingOverlay";
import { showBottomSheetView } from "@/ui/popups/sheet";
import { showSnackBar } from "@/ui/popups/snackBar";
import { AddressChoiceSheet } from "./AddressChoiceSheet";
import { AddressBloc, AddressEvent } from "./address.bloc";
import { isSamePlace, noticeOfDeletion } from "./changeOfAddress";
import { completeAddress, lacksDistrict, tellWithoutDistrict, withoutDistrict } from "./incompleteAddress";
import { openNewAddress } from "./openAddressForm";
import { lineOf, orDash } from "./view/widget/AddressCard";

interface DeliveryAddressProps {
  title?: string;
  address: AddressModel | null;
  /** Called with the new or changed address, and with null when the address was deleted. */
  onChange: (address: AddressModel | null) => void;
}

/** Shows the address for a delivery or a return, and lets the member choose another address. */
export function DeliveryAddress({ title = "Alamat Pengiriman", address, onChange }: DeliveryAddressProps) {
  const [book, bloc] = useBloc(AddressBloc, ({ addresses }) => valueIn(addresses));
  useRenewal(() => bloc.add(AddressEvent.refresh()));
  useBlocListener(AddressBloc, (last, next) => {
    const [before, book] = [valueIn(last.addresses), valueIn(next.addresses)];
    // while the address book is still loading again, its addresses may be older than the address shown here
    if (!book || book === before) return;
    if (!address) {
      // selects the member's first address automatically; after a deletion, the member has to choose
      if (book[0] && before?.length === 0) onChange(book[0]);
      return;
    }
    const present = book.find(({ id }) => id === address.id);
    if (!present) showSnackBar(noticeOfDeletion(address), { kind: "error" });
    if (!present || !isSamePlace(present, address)) onChange(present ?? null);
  });
  const choose = async () => {
    const chosen = await showBottomSheetView<AddressModel>((close) => (
      <AddressChoiceSheet selected={address} onSelected={close} />
    ));
    if (!chosen || isSamePlace(chosen, address)) return;
    // the member may have completed the address just now, and the address book is still being loaded again
    const latest = lacksDistrict(chosen) ? await latestOf(chosen, bloc) : chosen;
    if (!latest) return;
    if (lacksDistrict(latest)) tellWithoutDistrict(latest);
    else onChange(latest);
  };
  const hasOthers = !!book?.length;
  return (
    <section aria-label={title} className="flex flex-col gap-8 text-12 leading-135">
      <div className="flex items-center justify-between gap-12">
        <h2 className="font-semibold text-14">{title}</h2>
        <span className="shrink-0 text-brand">
          <TextLink standalone onPress={address || hasOthers ? choose : openNewAddress}>
            {address ? "Pilih Alamat Lain" : hasOthers ? "Pilih Alamat" : "Tambah Alamat"}
          </TextLink>
        </span>
      </div>
      {address ? <Recipient address={address} /> : hasOthers && <p>Pilih alamat pengiriman dulu ya.</p>}
    </section>
  );
}

/** Waits until the address book is loaded. Returns undefined if the address was deleted, or if the member cancels. */
async function latestOf({ id }: AddressModel, bloc: AddressBloc): Promise<AddressModel | undefined> {
  if (isLoading(bloc.state.addresses)) {
    const hasWaited = await whileWaiting(() => bloc.until(({ addresses }) => !isLoading(addresses)));
    if (!hasWaited) return;
  }
  return valueIn(bloc.state.addresses)?.find((address) => address.id === id);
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
