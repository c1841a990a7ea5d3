import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type Loaded, load, there, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { ProductModel } from "@/modules/product/product.model";
import { submit } from "@/ui/forms/submit";
import { acceptRequestAdmin, appealPrice, getOffer, type Offer, type OfferAnswer } from "./responseConsign.service";

export const ResponseConsignEvent = events<{
  started: void;
  /** Accepts the staff's offer at the chosen price, or declines the offer. */
  acceptRequestAdmin: { product: ProductModel } & OfferAnswer;
  /** Asks the staff for another price. */
  onAppealProduct: { product: ProductModel; price: number };
}>("ResponseConsignEvent");

export const ResponseConsignState = record("ResponseConsignState", {
  offer: value<Loaded<Offer>>(waiting),
  /** The request that accepts, declines or appeals the offer. Its value is a message for the seller. */
  answering: value<Loaded<string> | null>(null),
});
export type ResponseConsignState = RecordOf<typeof ResponseConsignState>;

const one = { group: "answer" };

/** The staff's offer for one product, and the seller's answer. */
export class ResponseConsignBloc extends Bloc<EventOf<typeof ResponseConsignEvent>, ResponseConsignState> {
  /** Keeps the chosen price when the session expires and the same member signs in again. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    started: latest((_, work) => load(this, "offer", getOffer(this.productId, work.signal), work)),
    acceptRequestAdmin: droppable(
      ({ product, ...answer }, work) => this.#answer(acceptRequestAdmin(product, answer), work),
      one,
    ),
    onAppealProduct: droppable(({ product, price }, work) => this.#answer(appealPrice(product, price), work), one),
  });

  constructor(
    private readonly productId: number,
    private readonly answered?: { readonly offer: Offer; readonly renew: () => void },
  ) {
    super(ResponseConsignState(answered && { offer: there(answered.offer) }));
    if (!answered) this.add(ResponseConsignEvent.started());
  }

  /** Sends the answer, then reloads the offer's page, also after a failure: the offer may have ended. */
  #answer(request: Promise<string>, work: Work<ResponseConsignState>) {
    return submit(this, "answering", request, work, this.answered?.renew);
  }
}
