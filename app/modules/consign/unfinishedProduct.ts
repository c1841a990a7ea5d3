import { int, model, record } from "@/core/record";
import { fileFromBlob, type PickedFile } from "@/platform/files";
import { pageStorage } from "@/platform/pageStorage";
import { signedInMember } from "../profile/signedInMember";
import { ConsignDetails } from "./consignDetails";

/** What a seller has typed and photographed, and the server does not have yet. */
export interface UnfinishedProduct {
  /** None before it has been saved for the first time. */
  readonly productId: number | null;
  readonly step: number;
  readonly details: ConsignDetails;
  /** Those that have not been sent. */
  readonly photos: readonly (PickedFile | null)[];
  readonly identityPhoto: PickedFile | null;
}

const texts = "unfinished-product";
const photos = "unfinished-photos";
const Texts = record("Texts", {
  owner: int({ required: true }),
  productId: int(),
  step: int({ required: true }),
  details: model(ConsignDetails, { required: true }),
});

/**
 * Keeps what is in a form until its seller has finished or gives up. Many phones end the app when the camera opens, and a
 * tapped message leads away from every page.
 */
export class UnfinishedProductKeeper {
  /** There is room for one product: that of the form which was opened last. */
  static #latest: UnfinishedProductKeeper | null = null;
  private isBeingSent = false;
  #pause: ReturnType<typeof setTimeout> | undefined;
  #isOver = false;
  /** Photos are heavy: they are written only when there are others. */
  #written: readonly (PickedFile | null)[] = [];

  constructor() {
    // what is still on its way to the server is not the next form's
    if (UnfinishedProductKeeper.#latest?.isBeingSent) void forgetUnfinished();
    UnfinishedProductKeeper.#latest = this;
  }

  /** The seller has left, and his photos go on. What does not arrive is to be kept again. */
  letGo() {
    this.isBeingSent = true;
  }

  keep(product: UnfinishedProduct) {
    this.isBeingSent = false;
    clearTimeout(this.#pause);
    this.#pause = setTimeout(() => this.#write(product), 300);
  }

  forget() {
    const hasRoom = this.#hasRoom;
    this.#isOver = true;
    clearTimeout(this.#pause);
    if (hasRoom) void forgetUnfinished();
  }

  get #hasRoom() {
    return !this.#isOver && UnfinishedProductKeeper.#latest === this;
  }

  async #write({ productId, step, details, identityPhoto, ...product }: UnfinishedProduct) {
    const member = await signedInMember();
    if (!member?.id || !this.#hasRoom) return;
    const files = [identityPhoto, ...product.photos];
    if (files.some((file, index) => file !== this.#written[index])) {
      this.#written = files;
      const contents = await Promise.all(files.map((file) => file?.blob()));
      if (this.#hasRoom) await pageStorage.write(photos, contents);
    }
    const kept = Texts({ owner: member.id, productId, step, details });
    if (this.#hasRoom) await pageStorage.write(texts, kept.toJSON());
  }
}

/** What was kept of a form for this product, or for a new one. Nobody else's. */
export async function findUnfinished(productId: number | null): Promise<UnfinishedProduct | null> {
  const kept = readTexts(await pageStorage.read(texts));
  if (!kept) return null;
  if (kept.owner !== (await signedInMember())?.id) {
    await forgetUnfinished();
    return null;
  }
  if (productId !== null && productId !== kept.productId) return null;
  const contents = await pageStorage.read(photos);
  const [identityPhoto = null, ...files] = Array.isArray(contents) ? contents.map(readPhoto) : [];
  return { ...kept, identityPhoto, photos: files };
}

function readTexts(kept: unknown) {
  try {
    return Texts.fromJson(kept);
  } catch {
    return null;
  }
}

const readPhoto = (content: unknown) => (content instanceof Blob ? fileFromBlob(content, "foto.jpg") : null);

async function forgetUnfinished() {
  await Promise.all([pageStorage.remove(texts), pageStorage.remove(photos)]);
}
