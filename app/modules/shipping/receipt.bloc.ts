import { Bloc, droppable, type EventOf, events, latest } from "@/core/bloc";
import { IdempotentSender } from "@/core/idempotentSender";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { ShippingDeliveryServiceModel } from "@/modules/checkout/shipping.model";
import { submit } from "@/ui/forms/submit";
import { getCourierBy } from "./receipt.service";
import type { SentParcel } from "./sentParcels";

export const ReceiptEvent = events<{
  /** Loads the couriers who can deliver the parcel. */
  getCourierBy: void;
  /**
   * Saves the receipt number. Without a `courier`, the parcel was sent with the courier that the buyer has paid for.
   */
  submitReceipt: { receipt: string; courier: ShippingDeliveryServiceModel | null };
}>("ReceiptEvent");

export const ReceiptState = record("ReceiptState", {
  couriers: value<Loaded<readonly ShippingDeliveryServiceModel[]>>(waiting),
  submitting: value<Loaded<string> | null>(null),
});
export type ReceiptState = RecordOf<typeof ReceiptState>;

/**
 * The receipt number of one parcel. Each open form has its own bloc, so that no parcel gets the number of another
 * parcel.
 */
export class ReceiptBloc extends Bloc<EventOf<typeof ReceiptEvent>, ReceiptState> {
  /** After an expired session, the form still knows its attempt without a response, and can confirm it. */
  static override readonly lifetime = "member";

  readonly #sending = new IdempotentSender<string>();
  protected readonly handlers = this.define({
    getCourierBy: latest((_, work) => {
      const couriers = this.parcel.getRoute().then((route) => getCourierBy(route, work.signal));
      return load(this, "couriers", couriers, work);
    }),

    submitReceipt: droppable(async ({ receipt, courier }, work) => {
      const sent = { receiptNumber: receipt.trim(), courierCode: courier?.code ?? this.parcel.courierCode ?? "" };
      const isThere = async () => {
        const isTaken = (await this.parcel.getReceipt()) === sent.receiptNumber;
        return isTaken ? "Nomor resi berhasil disimpan." : undefined;
      };
      const request = this.#sending.send(() => this.parcel.submit(sent), isThere, sent);
      await submit(this, "submitting", request, work, () => this.parcel.renew());
    }),
  });

  constructor(private readonly parcel: SentParcel) {
    super(ReceiptState());
    this.add(ReceiptEvent.getCourierBy());
  }
}
