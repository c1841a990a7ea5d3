import { nowDateTime } from "@/core/clock";
import { FormKeeper, forgetForm, readKeptForm } from "@/core/keptForm";
import { memberId, memberStore } from "@/core/member";
import { bool, int, model, type RecordOf, record, text } from "@/core/record";
import type { PickedFile } from "@/platform/files";
import { ProductModel } from "../product/product.model";
import { knownMember } from "../profile/knownMember";
import { ConsignDetails } from "./consignDetails";
import { Creation } from "./productSender";

/** What a seller has entered, and the server does not have yet. Of what was handed in, that is its photos alone. */
const UnfinishedTexts = record("UnfinishedTexts", {
  /** Its name on the phone, the same from the form's first letter to its end. */
  key: text({ required: true }),
  /** None before it has been saved for the first time. */
  productId: int(),
  /** The first saving, while its outcome is unknown. */
  creation: model(Creation),
  /** Begun as a new product, and not handed in. Otherwise it belongs to a product of the seller's lists. */
  isNew: bool({ or: false }),
  step: int({ required: true }),
  /** None once the server has them all. */
  details: model(ConsignDetails),
  /** What the staff had said when they were entered: they are out of date as soon as it says something else. */
  stReview: text({ or: "draft" }),
  /** How the server had the product then: what another phone has changed since is newer. */
  savedProduct: model(ProductModel),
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

const nameOf = (key: string) => `unfinished-product/${key}`;

/** Keeps what is in a form until its seller has finished or gives up. */
export class UnfinishedProductKeeper {
  /** What is open, or on its way to the server, is nobody else's to go on with. */
  static readonly #inUse = new Set<string>();
  static isFree = ({ key }: UnfinishedTexts) => !UnfinishedProductKeeper.#inUse.has(key);

  readonly #form: FormKeeper<UnfinishedTexts>;

  constructor(private readonly key = String(nowDateTime().getTime())) {
    UnfinishedProductKeeper.#inUse.add(key);
    this.#form = new FormKeeper(nameOf(key));
  }

  /** The form is gone. */
  letGo() {
    UnfinishedProductKeeper.#inUse.delete(this.key);
  }

  keep = (texts: Texts, files: Files) => this.#form.keep(this.#formOf(texts, files));
  keepNow = (texts: Texts, files: Files) => this.#form.keepNow(this.#formOf(texts, files));
  forget = () => this.#form.forget();

  #formOf(texts: Texts, { photos, identityPhoto }: Files) {
    return {
      texts: UnfinishedTexts({ ...texts, key: this.key, hasPhotos: photos.some(Boolean) }),
      photos: [identityPhoto, ...photos],
    };
  }
}

/**
 * What was kept of the form for this product, or for a new one. Fails while the member is not known: he would begin a
 * second form, which this one would hide the next time.
 */
export async function findUnfinished(productId: number | null): Promise<UnfinishedProduct | null> {
  const isThere = (await memberStore.names(nameOf(""))).length > 0;
  if (isThere && (await memberId()) === null) await knownMember();
  const isMeant = (one: UnfinishedTexts) => (productId === null ? one.isNew : one.productId === productId);
  const texts = (await readAll()).find(isMeant);
  if (!texts) return null;
  const kept = await readKeptForm(nameOf(texts.key), UnfinishedTexts);
  const [identityPhoto = null, ...photos] = kept?.photos ?? [];
  return { texts, identityPhoto, photos };
}

/** From now on it belongs to a product of the seller's lists, and the next new one begins afresh. */
export async function leaveToLists({ texts }: UnfinishedProduct) {
  const name = nameOf(texts.key);
  if (texts.hasPhotos) await memberStore.write(name, texts.copyWith({ isNew: false, details: null }).toJSON());
  else await forgetForm(name);
}

/** The saved products of which this phone still has photos. */
export async function findProductsWithoutPhotos(): Promise<ReadonlySet<number>> {
  const waiting = (await readAll()).filter(({ hasPhotos }) => hasPhotos);
  return new Set(waiting.flatMap(({ productId }) => productId ?? []));
}

async function readAll(): Promise<readonly UnfinishedTexts[]> {
  const names = await memberStore.names(nameOf(""));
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
