import { equal } from "@/core/equal";
import { bool, type Kind, model, type RecordOf, record } from "@/core/record";
import { SendingOnce } from "@/core/sendingOnce";
import type { PickedFile } from "@/platform/files";
import type { ProductModel } from "../product/product.model";
import { getProductDetail } from "../productConsign/productConsign.service";
import {
  findNewDraft,
  getDraftIds,
  type ProductToSave,
  saveAccountItem,
  saveProduct,
  submitForReview,
  uploadImage,
} from "./consign.service";

type Fields = Readonly<Record<string, string>>;
const fieldsKind: Kind<Fields> = {
  read: (json) => Object.fromEntries(Object.entries(Object(json)).map(([name, text]) => [name, String(text)])),
  write: (fields) => fields,
};

/** What completes a product, for the staff's review or as a draft. */
export const Completion = record("Completion", {
  isDraft: bool({ or: false }),
  fields: model(fieldsKind, { required: true }),
});
export type Completion = RecordOf<typeof Completion>;

interface CompletionToSend {
  readonly isDraft: boolean;
  readonly fields: Fields;
  readonly isGameProduct: boolean;
  readonly identityPhoto: PickedFile | null;
}

/**
 * Brings one product to the server in its three moves: its first step, what completes it, and its photos. Each arrives
 * once. All goes out in the name of the member who has begun it: each call takes the signal of his session, and sends
 * nothing after its end.
 */
export class ProductSender {
  #productId: number | null;
  /** With what the server has taken the product: it is completed again only when something has changed. */
  #accepted: Completion | null;
  #isUnderReview: boolean;
  #photosThere: number;

  #session = AbortSignal.abort();

  readonly #creation = new SendingOnce<number>();
  #completion = new SendingOnce<unknown>();
  #lastCompletion: CompletionToSend | null = null;
  readonly #photos = new WeakMap<PickedFile, SendingOnce<unknown>>();

  /** Goes on with a saved product, which the server may have taken before. */
  constructor(product: ProductModel | null = null, accepted: Completion | null = null) {
    this.#productId = product?.id ?? null;
    this.#accepted = accepted;
    this.#isUnderReview = product?.stReview === "request";
    this.#photosThere = product?.images?.length ?? 0;
  }

  get accepted(): Completion | null {
    return this.#accepted;
  }
  get photosThere(): number {
    return this.#photosThere;
  }

  /** Creates the product, or changes it. Gives its id. */
  async save(product: ProductToSave, session: AbortSignal): Promise<number> {
    this.#session = session;
    this.#productId ??= (await this.#creation.findEarlier()) ?? null;
    const draftsBefore = this.#productId === null ? await getDraftIds(session) : [];
    session.throwIfAborted();
    if (this.#productId !== null) return saveProduct(product, this.#productId);
    this.#productId = await this.#creation.send(
      () => saveProduct(product, null),
      () => findNewDraft(product.fields.name, draftsBefore, this.#session),
    );
    return this.#productId;
  }

  async complete(completion: CompletionToSend, session: AbortSignal): Promise<void> {
    this.#session = session;
    const productId = this.#savedId;
    const { isDraft, fields, identityPhoto, isGameProduct } = completion;
    if (!identityPhoto && equal(fields, this.#accepted?.fields)) return;
    // an earlier try with other contents says nothing about these
    if (!equal(completion, this.#lastCompletion)) this.#completion = new SendingOnce();
    this.#lastCompletion = completion;

    const wasUnderReview = this.#isUnderReview;
    const hasArrived = async () => {
      if (isDraft || wasUnderReview) return undefined;
      return (await getProductDetail(productId, this.#session)).stReview === "request" || undefined;
    };
    session.throwIfAborted();
    await this.#completion.send(
      () =>
        isGameProduct
          ? saveAccountItem({ fields, identityPhoto }, productId)
          : submitForReview(productId, fields).then(() => true),
      hasArrived,
    );
    this.#accepted = Completion({ isDraft, fields });
    this.#isUnderReview = !isDraft;
  }

  async sendPhoto(photo: PickedFile, session: AbortSignal): Promise<void> {
    this.#session = session;
    const productId = this.#savedId;
    const sending = this.#photos.get(photo) ?? new SendingOnce();
    this.#photos.set(photo, sending);
    const hasArrived = async () => {
      const { images } = await getProductDetail(productId, this.#session);
      return (images?.length ?? 0) > this.#photosThere || undefined;
    };
    session.throwIfAborted();
    await sending.send(() => uploadImage(productId, photo).then(() => true), hasArrived);
    this.#photosThere++;
  }

  /** The seller has deleted one that was there. */
  photoDeleted() {
    this.#photosThere--;
  }

  get #savedId(): number {
    if (this.#productId === null) throw new Error("The product has not been saved yet");
    return this.#productId;
  }
}
