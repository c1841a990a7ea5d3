import { Bloc, droppable, type EventOf, events, latest, queued, type Work } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { AddressModel } from "@/modules/profile/address.model";
import { changeInList } from "@/ui/lists/changeInList";
import { getAddresses, removeAddress, setPrimaryAddress } from "./address.service";

export const AddressEvent = events<{
  /** Loads the addresses, unless a load is already running. */
  started: void;
  refresh: void;
  deleteAddress: { addressId: number };
  updatePrimaryAddress: { addressId: number };
}>("AddressEvent");

export const AddressState = record("AddressState", {
  /** In the server's order. */
  addresses: value<Loaded<readonly AddressModel[]>>(waiting),
});
export type AddressState = RecordOf<typeof AddressState>;

/** The member's address book. */
export class AddressBloc extends Bloc<EventOf<typeof AddressEvent>, AddressState> {
  readonly #renew = () => this.add(AddressEvent.refresh());

  protected readonly handlers = this.define({
    started: droppable((_, work) => this.#load(work), { group: "list" }),
    refresh: latest((_, work) => this.#load(work), { group: "list" }),

    deleteAddress: droppable(({ addressId }) => changeInList(removeAddress(addressId), this.#renew), {
      by: ({ addressId }) => addressId,
    }),
    // queued, so that the last choice wins; a choice doesn't wait until the list is loaded again
    updatePrimaryAddress: queued(({ addressId }) =>
      changeInList(setPrimaryAddress(addressId), () => void this.#renew()),
    ),
  });

  constructor() {
    super(AddressState());
    this.add(AddressEvent.started());
  }

  #load(work: Work<AddressState>) {
    return load(this, "addresses", getAddresses(work.signal), work);
  }
}
