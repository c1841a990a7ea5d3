import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { logError } from "@/core/log";
import { type RecordOf, record, value } from "@/core/record";
import { showFailure } from "@/ui/showFailure";
import { showSnackBar } from "@/ui/snackBar";
import type { AddressModel } from "./address.model";
import {
  type AddressDetails,
  addAddress,
  editAddress,
  getAddresses,
  removeAddress,
  setPrimaryAddress,
} from "./address.service";

export const AddressEvent = events<{
  started: void;
  refresh: void;
  saveAddress: AddressDetails;
  updateAddress: AddressDetails & { addressId: number };
  deleteAddress: { addressId: number };
  updatePrimaryAddress: { addressId: number };
}>("AddressEvent");

export const AddressState = record("AddressState", {
  isLoading: value(false),
  /** An address has just been saved, and its form can close. */
  isSuccess: value(false),
  /** In the server's order. */
  addresses: value<readonly AddressModel[]>([]),
});
export type AddressState = RecordOf<typeof AddressState>;

/** The member's address book. */
export class AddressBloc extends Bloc<EventOf<typeof AddressEvent>, AddressState> {
  protected readonly handlers = this.define({
    started: latest((_, work) => this.load([], work), { group: "list" }),
    refresh: latest((_, work) => this.load(this.state.addresses, work), { group: "list" }),
    saveAddress: droppable((details, work) => this.save(() => addAddress(details), work)),
    updateAddress: droppable(({ addressId, ...details }, work) =>
      this.save(() => editAddress(addressId, details), work),
    ),
    deleteAddress: droppable(({ addressId }, work) => this.change(() => removeAddress(addressId), work), {
      by: ({ addressId }) => addressId,
    }),
    updatePrimaryAddress: droppable(({ addressId }, work) => this.change(() => setPrimaryAddress(addressId), work)),
  });

  constructor() {
    super(AddressState({ isLoading: true }));
    this.add(AddressEvent.started());
  }

  /** A failure leaves what was shown: a member must not take it for an empty book. */
  private async load(shown: readonly AddressModel[], { emit, signal }: Work<AddressState>) {
    emit(AddressState({ isLoading: true, addresses: shown }));
    try {
      emit(AddressState({ addresses: await getAddresses(signal) }));
    } catch (error) {
      if (signal.aborted) return;
      logError("getAddresses", error);
      showFailure(error);
      emit(this.state.copyWith({ isLoading: false }));
    }
  }

  private save(request: () => Promise<string>, work: Work<AddressState>) {
    return this.change(async () => {
      showSnackBar(await request(), { kind: "success" });
      work.emit(this.state.copyWith({ isSuccess: true }));
    }, work);
  }

  private async change(request: () => Promise<void>, { emit }: Work<AddressState>) {
    emit(this.state.copyWith({ isLoading: true, isSuccess: false }));
    try {
      await request();
      this.add(AddressEvent.refresh());
    } catch (error) {
      logError("change of the address book", error);
      showFailure(error);
    } finally {
      emit(this.state.copyWith({ isLoading: false }));
    }
  }
}
