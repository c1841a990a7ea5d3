import { equal } from "@/core/equal";
import { existingItems, IdempotentSender } from "@/core/idempotentSender";
import { int, list, type RecordOf, record, text } from "@/core/record";
import type { ProductModel } from "@/modules/product/product.model";
import type { PickedFile } from "@/platform/files";
import {
  findNewDraft,
  getDraftIds,
  type ProductToSave,
  saveAccountItem,
  saveProduct,
  submitForReview,
  uploadImage,
} from "./consign.service";
import { isHandedIn } from "./productStatus";
import { getProductDetail } from "./sellerProduct.service";

/**
 * A request that creates a product. If there is no response, the new product is the draft with this name that is not
 * among `draftsBefore`.
 */
export const Creation = record("Creation", {
  name: text({ required: true }),
  draftsBefore: list(int({ required: true }), { required: true }),
});
export type Creation = RecordOf<typeof Creation>;

/** The details that submit a product for review or save it as a draft. */
interface Completion {
  readonly isDraft: boolean;
  readonly fields: Readonly<Record<string, string>>;
}

interface CompletionToSend extends Completion {
  readonly isGameProduct: boolean;
  readonly identityPhoto: PickedFile | null;
}

interface Beginning {
  readonly product?: ProductModel | null;
  readonly accepted?: Completion | null;
  readonly creation?: Creation | null;
}

/**
 * Sends one product to the server in three parts: the first step, the remaining details, and the photos. A retry after
 * no response creates no second product, and uploads no photo twice. `save`, `complete` and `sendPhoto` take the signal
 * of the member's session, and send nothing after that session has ended.
 */
export class ProductSender {
  #productId: number | null;
  /**
   * The details that the server has accepted last. They are sent again after a change, or if the product has to be
   * submitted again.
   */
  #accepted: Completion | null;
  /** Whether the product is under review, or may be. */
  #isUnderReview: boolean;
  #photosThere: number;

  #session = AbortSignal.abort();

  #creating: Creation | null;
  readonly #creation: IdempotentSender<number>;
  readonly #completion = new IdempotentSender<unknown>();
  readonly #photos = new WeakMap<PickedFile, IdempotentSender<unknown>>();

  /** Begins a new product, or continues with a saved product or with a `creation` whose outcome is unknown. */
  constructor({ product = null, accepted = null, creation = null }: Beginning = {}) {
    this.#creating = creation;
    this.#creation = new IdempotentSender(creation && (() => this.#findCreated(creation)));
    this.#productId = product?.id ?? null;
    this.#accepted = accepted;
    this.#isUnderReview = product?.stReview === "request";
    this.#photosThere = product?.images?.length ?? 0;
  }

  get accepted(): Completion | null {
    return this.#accepted;
  }
  get creating(): Creation | null {
    return this.#creating;
  }
  get photosThere(): number {
    return this.#photosThere;
  }

  /** Creates or updates the product, and returns its id. `note` stores `creating` before a new product is sent. */
  async save(product: ProductToSave, session: AbortSignal, note?: () => Promise<void>): Promise<number> {
    this.#session = session;
    this.#productId ??= (await this.#creation.findEarlier()) ?? null;
    if (this.#productId !== null) {
      session.throwIfAborted();
      return saveProduct(product, this.#productId);
    }
    const creation = Creation({ name: product.fields.name, draftsBefore: await existingItems(getDraftIds(session)) });
    this.#creating = creation;
    await note?.();
    session.throwIfAborted();
    this.#productId = await this.#creation.send(
      () => saveProduct(product, null),
      () => this.#findCreated(creation),
    );
    return this.#productId;
  }
  #findCreated = ({ name, draftsBefore }: Creation) => findNewDraft(name, draftsBefore, this.#session);

  async complete(completion: CompletionToSend, session: AbortSignal): Promise<void> {
    this.#session = session;
    const productId = this.#savedId;
    const { isDraft, fields, identityPhoto, isGameProduct } = completion;
    const isKnown = !identityPhoto && equal(fields, this.#accepted?.fields);
    if (isKnown && (isDraft || (await this.#isStillThere()))) return;
    const wasUnderReview = this.#isUnderReview;
    const hasArrived = async () => {
      // called only without a response: the product may be under review now
      this.#isUnderReview ||= !isDraft;
      if (isDraft || wasUnderReview) return undefined;
      return (await getProductDetail(productId, this.#session)).stReview === "request" || undefined;
    };
    session.throwIfAborted();
    const send = () =>
      isGameProduct
        ? saveAccountItem({ fields, identityPhoto }, productId)
        : submitForReview(productId, fields).then(() => true);
    await this.#completion.send(send, hasArrived, completion);
    this.#accepted = { isDraft, fields };
    this.#isUnderReview = !isDraft;
  }

  /** False if the staff has returned the product, for example: it is then submitted again, even if unchanged. */
  async #isStillThere(): Promise<boolean> {
    const product = await getProductDetail(this.#savedId, this.#session);
    this.#isUnderReview = product.stReview === "request";
    return isHandedIn(product);
  }

  async sendPhoto(photo: PickedFile, session: AbortSignal): Promise<void> {
    this.#session = session;
    const productId = this.#savedId;
    const sending = this.#photos.get(photo) ?? new IdempotentSender();
    this.#photos.set(photo, sending);
    const hasArrived = async () => {
      const { images } = await getProductDetail(productId, this.#session);
      return (images?.length ?? 0) > this.#photosThere || undefined;
    };
    session.throwIfAborted();
    await sending.send(() => uploadImage(productId, photo).then(() => true), hasArrived);
    this.#photosThere++;
  }

  /** Call this after a photo was deleted from the server. */
  photoDeleted() {
    this.#photosThere--;
  }

  get #savedId(): number {
    if (this.#productId === null) throw new Error("The product has not been saved yet");
    return this.#productId;
  }
}
