import type { People } from "./people";
import { type Consignment, offerFor, putOnSale } from "./world/consignments";
import { sayAboutProduct } from "./world/staffChat";
import { DAY } from "./world/time";
import type { World } from "./world/world";

/** The staff's possible verdicts on a product, in the order in which the sandbox gives them. */
export const verdicts = ["approve", "recommend", "curate", "return", "decline"] as const;
export type Verdict = (typeof verdicts)[number];

/**
 * The marketplace's staff, who review products and identities and settle complaints. They answer after a while, unless
 * a tester changes that.
 */
export class Staff {
  /** The delay of an answer in milliseconds. Null: the staff doesn't answer by itself. */
  answerAfter: number | null = usualWait;
  #answers = 0;
  #reviews = new Set<NodeJS.Timeout>();

  constructor(
    private readonly people: People,
    private readonly world: () => World,
  ) {}

  reset() {
    for (const review of this.#reviews) clearTimeout(review);
    this.#reviews.clear();
    this.answerAfter = usualWait;
    this.#answers = 0;
  }

  /**
   * Reviews a submitted product after a while. Until then, the seller sees a deadline of one day. The verdicts usually
   * take turns, so that testers see all of them.
   */
  awaitReview(consignment: Consignment) {
    consignment.endsAt = Date.now() + DAY;
    this.soon(() => {
      const isWaiting = consignment.status === "request" || consignment.status === "appeal";
      if (isWaiting) this.review(consignment, this.#nextVerdict(consignment));
    });
  }

  /** Calls `act` after a while, or never if the staff doesn't answer by itself. */
  soon(act: () => void) {
    if (this.answerAfter === null) return;
    const review = setTimeout(() => {
      this.#reviews.delete(review);
      act();
    }, this.answerAfter);
    this.#reviews.add(review.unref());
  }

  #nextVerdict({ product, isPriceUnset, approvedAt }: Consignment): Verdict {
    if (!product.pictures.length) return "return";
    // the staff makes an offer if the seller named no price, or if the product was on sale before
    if (isPriceUnset || approvedAt) return "recommend";
    return verdicts[this.#answers++ % verdicts.length]!;
  }

  /** Applies the verdict to the product, and sends the seller push messages. */
  review(consignment: Consignment, verdict: Verdict) {
    const { product, store, appealPrice, isPriceUnset } = consignment;
    const now = Date.now();
    const price = appealPrice || product.price || usualPrice;
    if (verdict === "approve") putOnSale(this.world(), consignment, price);
    else {
      const isCurated = verdict === "curate";
      const offer = isCurated || verdict === "recommend" ? offerFor(price, { isCurated }) : undefined;
      const status = offer ? "change" : verdict === "return" ? "return" : "decline";
      Object.assign(consignment, { status, offer, changedAt: now, endsAt: now + DAY, isPriceUnset });
    }
    consignment.isNews = true;
    sayAboutProduct(this.world().chats, consignment);

    this.people.notify(store.owner, {
      title: "Status Pengajuan Produk",
      body: `Ada kabar baru tentang ${product.title}.`,
      data: { category: verdict === "approve" ? "product_live" : "consign_status", product_id: product.id },
    });
    // without a text, because the message above has told the seller already
    this.people.notify(store.owner, { data: { category: "consign_chat", product_id: product.id } });
  }
}

const usualWait = 20_000;
/** The assumed price of a product for which the seller named none. */
const usualPrice = 250_000;
