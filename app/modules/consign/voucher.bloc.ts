import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type Loaded, load, loadAnew, there, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { VoucherModel } from "./voucher.model";
import { applyVoucher, checkAvailableVoucher, findVoucher, getVouchers, VoucherOffer } from "./voucher.service";

export const VoucherEvent = events<{
  getVoucherAvailCheck: void;
  /** Loads the vouchers that the seller can choose from. */
  getVouchers: void;
  /** Looks up a typed code. An empty code removes the chosen voucher. */
  checkCode: { code: string };
  submitVoucher: { code: string };
}>("VoucherEvent");

export const VoucherState = record("VoucherState", {
  offer: value(VoucherOffer()),
  vouchers: value<Loaded<readonly VoucherModel[]>>(waiting),
  voucherCode: value(""),
  /** The voucher with the code in `voucherCode`, which the seller has typed or applied. */
  checked: value<Loaded<VoucherModel> | null>(null),
  /** The request that applies a voucher, which the seller has chosen or the marketplace has offered. */
  submitting: value<Loaded<VoucherModel> | null>(null),
});
export type VoucherState = RecordOf<typeof VoucherState>;

/** The vouchers for the fee of one product. The chosen voucher is stored in the `details` of the form. */
export class VoucherBloc extends Bloc<EventOf<typeof VoucherEvent>, VoucherState> {
  protected readonly handlers = this.define({
    getVoucherAvailCheck: latest(async (_, { emit, signal }) => {
      const { submitting } = this.state;
      const offer = await checkAvailableVoucher(signal);
      emit(this.state.copyWith({ offer }));
      // a voucher that the seller has chosen meanwhile is not replaced
      if (offer.voucherCode && submitting === this.state.submitting)
        this.add(VoucherEvent.submitVoucher({ code: offer.voucherCode }));
    }),
    getVouchers: latest((_, work) => load(this, "vouchers", getVouchers(work.signal), work)),
    checkCode: latest(async ({ code }, work) => {
      work.emit(this.state.copyWith({ voucherCode: code, checked: null }));
      if (code) return loadAnew(this, "checked", findVoucher(code, work.signal), work);
      this.onChosen(null);
    }),
    submitVoucher: droppable(({ code }, work) => loadAnew(this, "submitting", this.#apply(code, work), work)),
  });

  constructor(private readonly onChosen: (voucher: VoucherModel | null) => void) {
    super(VoucherState());
  }

  async #apply(code: string, { emit, signal }: Work<VoucherState>): Promise<VoucherModel> {
    const voucher = await applyVoucher(code);
    emit(this.state.copyWith({ voucherCode: code, checked: there(voucher) }));
    if (!signal.aborted) this.onChosen(voucher);
    return voucher;
  }
}
