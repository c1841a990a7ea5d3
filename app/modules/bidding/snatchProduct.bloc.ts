/*
 * Loads three lists of sold products into one state as soon as the bloc is created. Each list has
 * its own field, which starts as `waiting` and is filled by name through `load`, so one list can
 * be shown while another is still on its way. Adding `started` again repeats all three requests.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, loadAll, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { ProductModel } from "@/modules/product/product.model";
import { getSnatchEnded, getSnatchEndingSoon, getSnatchMostRecent } from "./snatch.service";

export const SnatchProductEvent = events<{ started: void }>("SnatchProductEvent");

const products = () => value<Loaded<readonly ProductModel[]>>(waiting);

export const SnatchProductState = record("SnatchProductState", {
  snatchMostRecentProducts: products(),
  snatchEndingSoonProducts: products(),
  snatchEndedProducts: products(),
});
export type SnatchProductState = RecordOf<typeof SnatchProductState>;

/** Sold products whose bidding still runs or has ended. Each list loads and fails independently. */
export class SnatchProductBloc extends Bloc<EventOf<typeof SnatchProductEvent>, SnatchProductState> {
  /**
   * The three requests share the signal of one `work`, so aborting it stops the whole round, not a
   * single list.
   */
  protected readonly handlers = this.define({
    started: latest((_, work) =>
      loadAll(
        load(this, "snatchMostRecentProducts", getSnatchMostRecent(work.signal), work),
        load(this, "snatchEndingSoonProducts", getSnatchEndingSoon(work.signal), work),
        load(this, "snatchEndedProducts", getSnatchEnded(work.signal), work),
      ),
    ),
  });

  constructor() {
    super(SnatchProductState());
    // Class fields are initialised as `super` returns, so `handlers` exists by the time this event
    // is added.
    this.add(SnatchProductEvent.started());
  }
}
