import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type Loaded, load, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { getAddresses } from "@/modules/address/address.service";
import { type AddressModel, usualAddressIn } from "@/modules/profile/address.model";
import { type ComplaintChargeModel, getComplaintCharge } from "@/modules/transaction/complaintCharge";
import { isAccountItem } from "@/modules/transaction/orderStatus";
import type { TransactionModel } from "@/modules/transaction/transaction.model";
import { getOrder } from "@/modules/transaction/transaction.service";
import type { FineCheckoutModel } from "./complaint.model";
import { getPaymentCharges } from "./complaint.service";

export const FinePaymentEvent = events<{
  getPaymentCharges: void;
  /** Null after the address was deleted. */
  setReturnAddress: { address: AddressModel | null };
}>("FinePaymentEvent");

export interface Fine {
  readonly order: TransactionModel;
  /** Null if there is nothing to pay. */
  readonly charge: ComplaintChargeModel | null;
  /** How the fine can be paid. Null if no fine is due, or if the seller has no address for the returned goods. */
  readonly paymentChargeData: FineCheckoutModel | null;
}

export const FinePaymentState = record("FinePaymentState", {
  fine: value<Loaded<Fine>>(waiting),
  /** The address for the returned goods: the seller's usual address, unless they choose another. */
  returnAddress: value<AddressModel | null>(null),
});
export type FinePaymentState = RecordOf<typeof FinePaymentState>;

/** What a seller sees and chooses before paying the fine for the complaint about one order. */
export class FinePaymentBloc extends Bloc<EventOf<typeof FinePaymentEvent>, FinePaymentState> {
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    getPaymentCharges: latest((_, work) => load(this, "fine", this.#getFine(work), work)),
    setReturnAddress: ({ address }, { emit }) => emit(this.state.copyWith({ returnAddress: address })),
  });

  constructor(readonly orderId: number) {
    super(FinePaymentState());
    this.add(FinePaymentEvent.getPaymentCharges());
  }

  async #getFine({ emit, signal }: Work<FinePaymentState>): Promise<Fine> {
    const [order, charge] = await Promise.all([
      getOrder({ id: this.orderId, isPurchase: false }, signal),
      getComplaintCharge(this.orderId, signal),
    ]);
    const isOpen = charge !== null && charge.paymentPaidAt === null;
    if (!isOpen) return { order, charge: null, paymentChargeData: null };
    // a game's account comes back without a parcel. For a parcel, the usual address is only the first suggestion: later
    // reloads keep the seller's choice
    const isChosen = !!valueIn(this.state.fine)?.paymentChargeData;
    const [paymentChargeData, addresses] = await Promise.all([
      getPaymentCharges(charge.id, signal),
      isChosen || isAccountItem(order) ? null : getAddresses(signal),
    ]);
    if (addresses) emit(this.state.copyWith({ returnAddress: usualAddressIn(addresses) }));
    return { order, charge, paymentChargeData };
  }
}
