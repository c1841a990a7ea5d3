import { Bloc, droppable, type EventOf, events, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import type { Correction } from "@/core/correction";
import type { Loaded } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { sessionSignal } from "@/core/session";
import type { StoreSellerModel } from "@/modules/product/store.model";
import { renewProfile } from "@/modules/profile/profile.bloc";
import { SellerBloc, SellerEvent } from "@/modules/store/seller.bloc";
import { submit } from "@/ui/forms/submit";
import { chosenCouriers } from "./courierChoice";
import { saveOperationalTime, submitInfoSeller, submitStoreCourier } from "./seller.service";
import type { StoreAddress } from "./storeAddress";
import type { Week } from "./storeWeek";

export const StoreFormEvent = events<{
  submitStoreAddress: Correction<StoreAddress>;
  submitCourierService: { serviceIds: readonly number[] };
  /** Saves the address, then the couriers. */
  submit: { address: Correction<StoreAddress>; serviceIds: readonly number[] };
  saveOperationalHours: Correction<Week>;
}>("StoreFormEvent");

export const StoreFormState = record("StoreFormState", {
  /** The request that saves the form. Its value is a message for the seller. */
  saving: value<Loaded<string> | null>(null),
});
export type StoreFormState = RecordOf<typeof StoreFormState>;

/** A form for settings of the store. Each open form has its own bloc, so that a response affects only that form. */
export class StoreFormBloc extends Bloc<EventOf<typeof StoreFormEvent>, StoreFormState> {
  protected readonly handlers = this.define({
    // saving continues when the form is closed, but not after the session has ended
    submitStoreAddress: droppable((address, work) => this.#save(submitInfoSeller(address, sessionSignal()), work)),
    submitCourierService: droppable(({ serviceIds }, work) =>
      this.#save(submitStoreCourier(this.store, serviceIds, sessionSignal()), work),
    ),
    submit: droppable(({ address, serviceIds }, work) => {
      const session = sessionSignal();
      const request = submitInfoSeller(address, session, chosenCouriers(this.store.courier, serviceIds));
      return this.#save(
        request.then(() => submitStoreCourier(this.store, serviceIds, session)),
        work,
      );
    }),
    saveOperationalHours: droppable((week, work) => this.#save(saveOperationalTime(week, sessionSignal()), work)),
  });

  constructor(readonly store: StoreSellerModel) {
    super(StoreFormState());
  }

  /**
   * Saves, then reloads the store and the profile for the whole app. This also happens after a failure, because the
   * change may have been made all the same.
   */
  #save(request: Promise<string>, work: Work<StoreFormState>) {
    return submit(this, "saving", request, work, () => {
      read(SellerBloc).add(SellerEvent.getStoreSeller());
      renewProfile();
    });
  }
}
