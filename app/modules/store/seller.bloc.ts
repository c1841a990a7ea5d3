import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { read } from "@/core/blocs";
import { failureOf, type Loaded, load, valueIn, waiting } from "@/core/loaded";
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

/** Returns the id of the member's own store, and whether it is certified. Loads the store first if necessary. */
export async function getOwnStore() {
  const seller = read(SellerBloc);
  if (seller.state.storeSeller.status === "failed") await seller.add(SellerEvent.getStoreSeller());
  // waits for the load that is running, because a second load would abort it
  const { storeSeller } = await seller.until((state) => state.storeSeller.status !== "waiting");
  const { id, isCertified } = valueIn(storeSeller) ?? {};
  if (id) return { id, isCertified: isCertified === 1 };
  throw failureOf(storeSeller)?.reason ?? new Error("the member's store has no id");
}
