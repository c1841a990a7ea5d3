import { Bloc, type EventOf, events, latest } from "@/core/bloc";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import { refreshBadgeCounts } from "@/modules/notification/notification.bloc";
import type { ProductModel } from "@/modules/product/product.model";
import { getDetailProduct } from "@/modules/product/product.service";
import type { DiscussionModel } from "./discussion.model";
import { fetchDiscussions, markDiscussionRead } from "./discussion.service";

export const DiscussionEvent = events<{
  getDiscussionData: void;
  /** Marks all messages in the discussion as read. */
  markRead: void;
}>("DiscussionEvent");

interface Discussed {
  readonly product: ProductModel;
  /** Newest question first, each with its answers. */
  readonly discussions: readonly DiscussionModel[];
}

export const DiscussionState = record("DiscussionState", { discussed: value<Loaded<Discussed>>(waiting) });
export type DiscussionState = RecordOf<typeof DiscussionState>;

/** The discussion about one product. Each open page has its own bloc. */
export class DiscussionBloc extends Bloc<EventOf<typeof DiscussionEvent>, DiscussionState> {
  /** Outlives an expired session, so that a picture whose caption the member is writing appears here once it is sent. */
  static override readonly lifetime = "member";

  protected readonly handlers = this.define({
    getDiscussionData: latest(async (_, work) => {
      await load(this, "discussed", this.#fetch(work.signal), work);
      // a separate event, so that the loading of the page doesn't wait for this request
      this.add(DiscussionEvent.markRead());
    }),
    markRead: async () => {
      if (!session.isLoggedIn) return;
      await markDiscussionRead(this.productId);
      refreshBadgeCounts();
    },
  });

  constructor(readonly productId: number) {
    super(DiscussionState());
    this.add(DiscussionEvent.getDiscussionData());
  }

  async #fetch(signal: AbortSignal): Promise<Discussed> {
    const [product, discussions] = await Promise.all([
      getDetailProduct(this.productId, signal),
      fetchDiscussions(this.productId, signal),
    ]);
    return { product, discussions };
  }
}
