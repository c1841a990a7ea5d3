import type { DeviceFeed } from "./device";
import { type Consignment, offerFor, putOnSale } from "./world/consignments";
import { sayAboutProduct } from "./world/staffChat";
import { DAY } from "./world/time";
import { isPhoneOf, type World } from "./world/world";

/** What the staff can say to a product, in the order in which it does so by itself. */
export const verdicts = ["approve", "recommend", "curate", "return", "decline"] as const;
export type Verdict = (typeof verdicts)[number];

/** The people who look at what sellers bring. They answer after a while, unless a tester decides otherwise. */
export class Staff {
  /** In milliseconds; null when nobody answers by himself. */
  answerAfter: number | null = usualWait;
  #answers = 0;
  #reviews = new Set<NodeJS.Timeout>();

  constructor(
    private readonly device: DeviceFeed,
    private readonly world: () => World,
  ) {}

  reset() {
    for (const review of this.#reviews) clearTimeout(review);
    this.#reviews.clear();
    this.answerAfter = usualWait;
    this.#answers = 0;
  }

  /** Whoever waits long enough hears everything that the staff can say. It has a day for it. */
  awaitReview(consignment: Consignment) {
    consignment.endsAt = Date.now() + DAY;
    this.soon(() => {
      const isWaiting = consignment.status === "request" || consignment.status === "appeal";
      if (isWaiting) this.review(consignment, this.#nextVerdict(consignment));
    });
  }

  /** Does something after a while, unless nobody answers by himself. */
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
    // who names no price, or wants it back on sale, is made an offer
    if (isPriceUnset || approvedAt) return "recommend";
    return verdicts[this.#answers++ % verdicts.length]!;
  }

  /** Says it to the product, and the seller's phone hears of it. */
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

    if (!isPhoneOf(this.world(), store.owner)) return;
    this.device.push({
      when: "foreground",
      title: "Status Pengajuan Produk",
      body: `Ada kabar baru tentang ${product.title}.`,
      data: { category: verdict === "approve" ? "product_live" : "consign_status", product_id: product.id },
    });
    // without words: it is the same news
    this.device.push({ when: "foreground", data: { category: "consign_chat", product_id: product.id } });
  }
}

const usualWait = 20_000;
/** For what its seller could not price. */
const usualPrice = 250_000;
