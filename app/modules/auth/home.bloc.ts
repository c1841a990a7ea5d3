/*
 * Requests the explore products as soon as the bloc is created, because the constructor itself
 * adds the event. Reading the bloc for the first time is therefore enough to start the request.
 */
import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { ProductModel } from "@/modules/product/product.model";
import { getExploreProducts } from "@/modules/productList/productList.service";

export const HomeEvent = events<{ started: void }>("HomeEvent");

export const HomeState = record("HomeState", {
  exploreProducts: value<Loaded<readonly ProductModel[]>>(waiting),
});
export type HomeState = RecordOf<typeof HomeState>;

/** The first suggested products for a member. `enterApp` requests them after the sign-in; no page shows them. */
export class HomeBloc extends Bloc<EventOf<typeof HomeEvent>, HomeState> {
  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "exploreProducts", getExploreProducts(work.signal), work)),
  });

  constructor() {
    super(HomeState());
    // Must come after super(): the handlers are a field, which is set only once super() has
    // returned.
    this.add(HomeEvent.started());
  }
}
