import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { StoreSellerModel } from "@/modules/product/store.model";
import { getStoreSeller } from "./store.service";

export const SellerEvent = events<{
  /** Loads the store. Data that was loaded before stays visible meanwhile, and also if loading fails. */
  getStoreSeller: void;
}>("SellerEvent");

export const SellerState = record("SellerState", { storeSeller: value<Loaded<StoreSellerModel>>(waiting) });
export type SellerState = RecordOf<typeof SellerState>;

/** The member's own store. Discarded when the session ends. */
export class SellerBloc extends Bloc<EventOf<typeof SellerEvent>, SellerState> {
  protected readonly handlers = this.define({
    getStoreSeller: latest((_, work) => load(this, "storeSeller", getStoreSeller(work.signal), work)),
  });

  constructor() {
    super(SellerState());
    this.add(SellerEvent.getStoreSeller());
  }
}
