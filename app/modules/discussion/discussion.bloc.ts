import { Bloc, type EventOf, events, latest, type Work } from "@/core/bloc";
import { read } from "@/core/blocs";
import { type Loaded, load, waiting } from "@/core/loaded";
import { type RecordOf, record, value } from "@/core/record";
import { session } from "@/core/session";
import { NotificationBloc, NotificationEvent } from "../notification/notification.bloc";
import type { ProductModel } from "../product/product.model";
import { getDetailProduct } from "../product/product.service";
import type { DiscussionModel } from "./discussion.model";
import { fetchDiscussions, markDiscussionRead } from "./discussion.service";

export const DiscussionEvent = events<{ getDiscussionData: void }>("DiscussionEvent");

export interface Discussed {
  readonly product: ProductModel;
  /** The newest question first, each with its answers. */
  readonly discussions: readonly DiscussionModel[];
}

export const DiscussionState = record("DiscussionState", { discussed: value<Loaded<Discussed>>(waiting) });
export type DiscussionState = RecordOf<typeof DiscussionState>;

/** What people say about one product. Each open page has its own. */
export class DiscussionBloc extends Bloc<EventOf<typeof DiscussionEvent>, DiscussionState> {
  protected readonly handlers = this.define({
    getDiscussionData: latest((_, work) => this.#load(work)),
  });

  constructor(readonly productId: number) {
    super(DiscussionState());
    this.add(DiscussionEvent.getDiscussionData());
  }

  async #load(work: Work<DiscussionState>) {
    await load(this, "discussed", this.#fetch(work.signal), work);
    await this.#markRead();
  }

  async #fetch(signal: AbortSignal): Promise<Discussed> {
    const [product, discussions] = await Promise.all([
      getDetailProduct(this.productId, signal),
      fetchDiscussions(this.productId, signal),
    ]);
    return { product, discussions };
  }

  async #markRead() {
    if (!session.isLoggedIn) return;
    await markDiscussionRead(this.productId);
    read(NotificationBloc).add(NotificationEvent.getNotificationCount());
  }
}
