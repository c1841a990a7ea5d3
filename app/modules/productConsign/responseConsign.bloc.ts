import { Bloc, droppable, type EventOf, events, latest, type Work } from "@/core/bloc";
import { type Loaded, load, submit, there, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import type { ProductModel } from "../product/product.model";
import { acceptRequestAdmin, appealPrice, getOffer, type Offer, type OfferAnswer } from "./responseConsign.service";

export const ResponseConsignEvent = events<{
  started: void;
  /** Accepts the staff's offer at a price, or declines it. */
  acceptRequestAdmin: { product: ProductModel } & OfferAnswer;
  /** Asks for another price. */
  onAppealProduct: { product: ProductModel; price: number };
}>("ResponseConsignEvent");

export const ResponseConsignState = record("ResponseConsignState", {
  offer: value<Loaded<Offer>>(waiting),
  /** The seller's answer, whichever it is. The server confirms with a message. */
  answering: value<Loaded<string> | null>(null),
});
export type ResponseConsignState = RecordOf<typeof ResponseConsignState>;

const one = { group: "answer" };

/** One product on which the staff waits for its seller. It is answered once. */
export class ResponseConsignBloc extends Bloc<EventOf<typeof ResponseConsignEvent>, ResponseConsignState> {
  /** Who has to sign in again over his answer finds the price that he has chosen. */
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

  /** A refusal, too, may say that the offer is over: the page beneath shows what has become of the product. */
  #answer(request: Promise<string>, work: Work<ResponseConsignState>) {
    return submit(this, "answering", request, work, this.answered?.renew);
  }
}
