import { Bloc, droppable, type EventOf, events } from "@/core/bloc";
import { read } from "@/core/blocs";
import type { Correction } from "@/core/correction";
import { IdempotentSender } from "@/core/idempotentSender";
import type { Loaded } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import { submit } from "@/ui/forms/submit";
import { AddressBloc, AddressEvent } from "./address.bloc";
import { addAddress, editAddress } from "./address.service";
import type { AddressDetails } from "./addressDetails";

export const AddressFormEvent = events<{ save: Correction<AddressDetails> }>("AddressFormEvent");

export const AddressFormState = record("AddressFormState", {
  /** The request that saves the address. Its value is the confirmation for the member. */
  saving: value<Loaded<string> | null>(null),
});
export type AddressFormState = RecordOf<typeof AddressFormState>;

/**
 * Saves an address. Each open form has its own bloc, so that a response closes only the form that has sent the request.
 */
export class AddressFormBloc extends Bloc<EventOf<typeof AddressFormEvent>, AddressFormState> {
  /** After an expired session, the form still knows its attempt without a response, and adds no second address. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    save: droppable((correction, work) => {
      // the request goes on when the member leaves the form, and stops only when the session ends
      const session = sessionSignal();
      const request =
        this.addressId === null
          ? addAddress(correction.formValues, this.#creation, session)
          : editAddress(this.addressId, correction, session);
      return submit(this, "saving", request, work, () => read(AddressBloc).add(AddressEvent.refresh()));
    }),
  });

  readonly #creation = new IdempotentSender<string>();

  constructor(readonly addressId: number | null) {
    super(AddressFormState());
  }
}
