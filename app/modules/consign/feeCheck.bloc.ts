import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { FeeModel } from "./consign.model";
import { getRangeFee } from "./consign.service";

export const FeeCheckEvent = events<{ loadFeeBands: void }>("FeeCheckEvent");

export const FeeCheckState = record("FeeCheckState", {
  /** The fee bands; null until the seller asks for a fee. */
  rangeFee: value<Loaded<readonly FeeModel[]> | null>(null),
});
export type FeeCheckState = RecordOf<typeof FeeCheckState>;

/** Loads the fee bands for the page on which a seller checks the fee of any price. */
export class FeeCheckBloc extends Bloc<EventOf<typeof FeeCheckEvent>, FeeCheckState> {
  protected readonly handlers = this.define({
    loadFeeBands: latest((_, work) => load(this, "rangeFee", getRangeFee(work.signal), work)),
  });

  constructor() {
    super(FeeCheckState());
  }
}
