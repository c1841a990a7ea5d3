import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import type { Correction } from "@/core/correction";
import { type Loaded, submit } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { SendingOnce } from "@/core/sendingOnce";
import { untilSessionEnds } from "@/core/session";
import { tellWhoLeft } from "@/ui/tellWhoLeft";
import { AddressBloc, AddressEvent } from "./address.bloc";
import { addAddress, editAddress } from "./address.service";
import type { AddressDetails } from "./addressDetails";

export const AddressFormEvent = events<{ save: Correction<AddressDetails> }>("AddressFormEvent");

export const AddressFormState = record("AddressFormState", {
  /** The server confirms with a message. */
  saving: value<Loaded<string> | null>(null),
});
export type AddressFormState = RecordOf<typeof AddressFormState>;

/** Each open form has its own, so that an answer closes the form that asked for it. */
export class AddressFormBloc extends Bloc<EventOf<typeof AddressFormEvent>, AddressFormState> {
  protected readonly handlers = this.define({
    save: droppable((correction, work) => {
      // it is saved also for who has left the form by then
      const session = untilSessionEnds();
      const request =
        this.addressId === null
          ? addAddress(correction.told, this.#creation, session)
          : editAddress(this.addressId, correction, session);
      return submit(this, "saving", tellWhoLeft(request, work.signal), work, () =>
        read(AddressBloc).add(AddressEvent.refresh()),
      );
    }),
  });

  readonly #creation = new SendingOnce<string>();

  constructor(readonly addressId: number | null) {
    super(AddressFormState());
  }
}
