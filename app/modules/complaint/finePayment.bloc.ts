import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type Loaded, load, valueIn, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { type AddressModel, usualAddressIn } from "../address/address.model";
import { getAddresses } from "../address/address.service";
import { isAccountItem } from "../transaction/orderStatus";
import type { TransactionModel } from "../transaction/transaction.model";
import { getOrder } from "../transaction/transaction.service";
import type { ComplaintChargeModel, FineCheckoutModel } from "./complaint.model";
import { getComplaintCharge, getPaymentCharges } from "./complaint.service";

export const FinePaymentEvent = events<{
  getPaymentCharges: void;
  /** None once the chosen one was deleted. */
  setReturnAddress: { address: AddressModel | null };
}>("FinePaymentEvent");

export interface Fine {
  readonly order: TransactionModel;
  /** Null once there is nothing to pay. */
  readonly charge: ComplaintChargeModel | null;
  /** How it can be paid; null for a seller without an address to which his goods could come. */
  readonly paymentChargeData: FineCheckoutModel | null;
}

export const FinePaymentState = record("FinePaymentState", {
  fine: value<Loaded<Fine>>(waiting),
  /** Where the goods shall come: to the usual address, unless the seller chooses another. */
  returnAddress: value<AddressModel | null>(null),
});
export type FinePaymentState = RecordOf<typeof FinePaymentState>;

/** What a seller has to know and to choose before he pays the fine of one order's complaint. */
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
    // a game's account comes back without a parcel; all else to where he chooses himself, from then on
    const isChosen = !!valueIn(this.state.fine)?.paymentChargeData;
    const [paymentChargeData, addresses] = await Promise.all([
      getPaymentCharges(charge.id, signal),
      isChosen || isAccountItem(order) ? null : getAddresses(signal),
    ]);
    if (addresses) emit(this.state.copyWith({ returnAddress: usualAddressIn(addresses) }));
    return { order, charge, paymentChargeData };
  }
}
