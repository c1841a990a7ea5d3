import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { FeeModel } from "./consign.model";
import { getRangeFee } from "./consign.service";

export const FeeCheckEvent = events<{ countFee: void }>("FeeCheckEvent");

export const FeeCheckState = record("FeeCheckState", {
  /** What the marketplace keeps, once somebody has asked; see `countFee`. */
  rangeFee: value<Loaded<readonly FeeModel[]> | null>(null),
});
export type FeeCheckState = RecordOf<typeof FeeCheckState>;

/** Tells what a sale would bring, without a product or in the middle of its form. */
export class FeeCheckBloc extends Bloc<EventOf<typeof FeeCheckEvent>, FeeCheckState> {
  protected readonly handlers = this.define({
    countFee: latest((_, work) => load(this, "rangeFee", getRangeFee(work.signal), work)),
  });

  constructor() {
    super(FeeCheckState());
  }
}
