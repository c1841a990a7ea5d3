import { nowDateTime } from "@/core/clock";
import { memberId, memberStore } from "@/core/member";
import { bool, int, model, type RecordOf, record, text } from "@/core/record";
import { fileFromBlob, type PickedFile } from "@/platform/files";
import { ConsignDetails } from "./consignDetails";
import { Creation } from "./productSender";

/** What a seller has entered, and the server does not have yet. Of what was handed in, that is its photos alone. */
const UnfinishedTexts = record("UnfinishedTexts", {
  /** Its name on the phone, the same from the form's first letter to its end. */
  key: text({ required: true }),
  /** None before it has been saved for the first time. */
  productId: int(),
  /** That first time, while nobody knows whether it has worked. */
  creation: model(Creation),
  /** Begun as a new product, and not handed in. Otherwise it belongs to a product of the seller's lists. */
  isNew: bool({ or: false }),
  step: int({ required: true }),
  /** None once the server has them all. */
  details: model(ConsignDetails),
  /** What the staff had said when they were entered: they are out of date as soon as it says something else. */
  stReview: text({ or: "draft" }),
  hasPhotos: bool({ or: false }),
  /** How many the server has, from the moment on in which these follow. */
  photosThere: int(),
});
type UnfinishedTexts = RecordOf<typeof UnfinishedTexts>;

type Texts = Omit<NonNullable<Parameters<typeof UnfinishedTexts>[0]>, "key" | "hasPhotos">;

interface Files {
  /** Those that have not been sent, each in its place. */
  readonly photos: readonly (PickedFile | null)[];
  readonly identityPhoto: PickedFile | null;
}
export interface UnfinishedProduct extends Files {
  readonly texts: UnfinishedTexts;
}

const textsOf = (key: string) => `unfinished-product/${key}`;
const photosOf = (key: string) => `unfinished-photos/${key}`;

/**
 * Keeps what is in a form until its seller has finished or gives up. Many phones end the app when the camera opens, and a
 * tapped message leads away from every page.
 */
export class UnfinishedProductKeeper {
  /** What is open, or on its way to the server, is nobody else's to go on with. */
  static readonly #inUse = new Set<string>();
  static isFree = ({ key }: UnfinishedTexts) => !UnfinishedProductKeeper.#inUse.has(key);

  #pause: ReturnType<typeof setTimeout> | undefined;
  #isOver = false;
  /** Photos are heavy: they are written only when there are others. */
  #written: readonly (PickedFile | null)[] = [];
  readonly #owner = memberId();

  constructor(private readonly key = String(nowDateTime().getTime())) {
    UnfinishedProductKeeper.#inUse.add(key);
  }

  /** The form is gone. */
  letGo() {
    UnfinishedProductKeeper.#inUse.delete(this.key);
  }

  keep(texts: Texts, files: Files) {
    clearTimeout(this.#pause);
    this.#pause = setTimeout(() => this.keepNow(texts, files), 300);
  }

  async forget() {
    this.#isOver = true;
    clearTimeout(this.#pause);
    await forget(this.key);
  }

  async keepNow(texts: Texts, { photos, identityPhoto }: Files) {
    clearTimeout(this.#pause);
    const files = [identityPhoto, ...photos];
    if (files.some((file, index) => file !== this.#written[index])) {
      const contents = await Promise.all(files.map((file) => file?.blob()));
      if (await this.#isWanted()) await memberStore.write(photosOf(this.key), contents);
      this.#written = files;
    }
    const { key } = this;
    if (await this.#isWanted()) await write(UnfinishedTexts({ ...texts, key, hasPhotos: photos.some(Boolean) }));
  }

  /** Somebody else may have signed in since. */
  async #isWanted() {
    const owner = await this.#owner;
    return !this.#isOver && owner === (await memberId()) && !this.#isOver;
  }
}

/** What was kept of the form for this product, or for a new one. */
export async function findUnfinished(productId: number | null): Promise<UnfinishedProduct | null> {
  const isMeant = (one: UnfinishedTexts) => (productId === null ? one.isNew : one.productId === productId);
  const texts = (await readAll()).find(isMeant);
  if (!texts) return null;
  const contents = await memberStore.read(photosOf(texts.key));
  const [identityPhoto = null, ...photos] = Array.isArray(contents) ? contents.map(readPhoto) : [];
  return { texts, identityPhoto, photos };
}

/** From now on it belongs to a product of the seller's lists, and the next new one begins afresh. */
export async function leaveToLists({ texts }: UnfinishedProduct) {
  if (texts.hasPhotos) await write(texts.copyWith({ isNew: false, details: null }));
  else await forget(texts.key);
}

/** The saved products of which this phone still has photos. */
export async function findProductsWithoutPhotos(): Promise<ReadonlySet<number>> {
  const waiting = (await readAll()).filter(({ hasPhotos }) => hasPhotos);
  return new Set(waiting.flatMap(({ productId }) => productId ?? []));
}

const write = (texts: UnfinishedTexts) => memberStore.write(textsOf(texts.key), texts.toJSON());

async function readAll(): Promise<readonly UnfinishedTexts[]> {
  const names = await memberStore.names(textsOf(""));
  const all = await Promise.all(names.map((name) => memberStore.read(name)));
  const readable = all.flatMap((kept) => {
    try {
      return UnfinishedTexts.fromJson(kept);
    } catch {
      return [];
    }
  });
  return readable.filter(UnfinishedProductKeeper.isFree);
}

const readPhoto = (content: unknown) => (content instanceof Blob ? fileFromBlob(content, "foto.jpg") : null);

async function forget(key: string) {
  await Promise.all([textsOf(key), photosOf(key)].map(memberStore.remove));
}
