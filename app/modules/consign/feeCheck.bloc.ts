import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { getRangeFee } from "./consign.service";
import { type ConsignFee, certainFee, type FeeQuestion } from "./consignFee";

export const FeeCheckEvent = events<{ countFee: Omit<FeeQuestion, "fees"> }>("FeeCheckEvent");

export const FeeCheckState = record("FeeCheckState", {
  /** Of the price that was asked for last; null before. */
  fee: value<Loaded<ConsignFee> | null>(null),
});
export type FeeCheckState = RecordOf<typeof FeeCheckState>;

/** Tells what a sale would bring, without a product or in the middle of its form. */
export class FeeCheckBloc extends Bloc<EventOf<typeof FeeCheckEvent>, FeeCheckState> {
  protected readonly handlers = this.define({
    countFee: latest((question, work) => {
      const fee = getRangeFee(work.signal).then((fees) => certainFee({ ...question, fees }));
      return load(this, "fee", fee, work);
    }),
  });

  constructor() {
    super(FeeCheckState());
  }
}
