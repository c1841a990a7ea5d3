import { nowDateTime } from "@/core/clock";
import { FormKeeper, forgetForm, readKeptForm } from "@/core/keptForm";
import { memberId, memberStore } from "@/core/member";
import { bool, int, model, type RecordOf, record, text } from "@/core/record";
import { ProductModel } from "@/modules/product/product.model";
import { requireMember } from "@/modules/profile/requireMember";
import type { PickedFile } from "@/platform/files";
import { ConsignDetails } from "./consignDetails";
import { Creation } from "./productSender";

/** What the phone stores of an unfinished form, besides the photos. */
const UnfinishedTexts = record("UnfinishedTexts", {
  /** Part of the name under which the phone stores the input. It stays the same until the form is finished. */
  key: text({ required: true }),
  /** Null before the product is saved for the first time. */
  productId: int(),
  /** The request that creates the product. It is used only while its outcome is unknown. */
  creation: model(Creation),
  /** True for a new product until it is submitted or saved as a draft; false for a product from the seller's lists. */
  isNew: bool({ or: false }),
  step: int({ required: true }),
  /** Null if the server has all details. */
  details: model(ConsignDetails),
  /** The review status when the form was opened. The details are outdated once this status changes. */
  stReview: text({ or: "draft" }),
  /** The product on the server that `details` is based on, to recognise later changes from another phone. */
  savedProduct: model(ProductModel),
  hasPhotos: bool({ or: false }),
  /** The number of photos that the server had when this was stored; null until the server has accepted the details. */
  photosThere: int(),
  /** The slot of the photo that may have arrived; null or -1 if there is none. */
  photoSent: int(),
});
type UnfinishedTexts = RecordOf<typeof UnfinishedTexts>;

type Texts = Omit<NonNullable<Parameters<typeof UnfinishedTexts>[0]>, "key" | "hasPhotos">;

interface Files {
  /** The photos that have not been uploaded, each in its slot. */
  readonly photos: readonly (PickedFile | null)[];
  readonly identityPhoto: PickedFile | null;
}
export interface UnfinishedProduct extends Files {
  readonly texts: UnfinishedTexts;
}

const nameOf = (key: string) => `unfinished-product/${key}`;

/** Stores the input of a form on the phone until the seller finishes or discards the form. */
export class UnfinishedProductKeeper {
  /** The forms that are open or still uploading. No other form may continue with their input. */
  static readonly #inUse = new Set<string>();
  static isFree = ({ key }: UnfinishedTexts) => !UnfinishedProductKeeper.#inUse.has(key);

  readonly #form: FormKeeper<UnfinishedTexts>;

  constructor(private readonly key = String(nowDateTime().getTime())) {
    UnfinishedProductKeeper.#inUse.add(key);
    this.#form = new FormKeeper(nameOf(key));
  }

  /** Call this when the form closes: another form may then continue with the input. */
  releaseForm() {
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
 * Returns the stored input for this product, or for a new product if `productId` is null. If the request that created
 * the product got no response, the input is found by the product's `name`. Throws if there is stored input, but the
 * member is unknown: otherwise, the seller would start a second new product, and the next form would restore only one of
 * the two.
 */
export async function findUnfinished(
  productId: number | null,
  name: string | null = null,
): Promise<UnfinishedProduct | null> {
  const isThere = (await memberStore.names(nameOf(""))).length > 0;
  if (isThere && (await memberId()) === null) await requireMember();
  const isMeant = (one: UnfinishedTexts) => {
    if (productId === null) return one.isNew;
    const { creation } = one;
    if (one.productId !== null || !creation) return one.productId === productId;
    return creation.name.trim() === name && !creation.draftsBefore.includes(productId);
  };
  const texts = (await readAll()).find(isMeant);
  if (!texts) return null;
  const kept = await readKeptForm(nameOf(texts.key), UnfinishedTexts);
  const [identityPhoto = null, ...photos] = kept?.photos ?? [];
  return { texts, identityPhoto, photos };
}

/** Keeps only the photos, for the product in the seller's lists. A new product no longer starts with this input. */
export async function keepOnlyPhotos({ texts }: UnfinishedProduct) {
  const name = nameOf(texts.key);
  if (texts.hasPhotos) await memberStore.write(name, texts.copyWith({ isNew: false, details: null }).toJSON());
  else await forgetForm(name);
}

/** Returns the ids of saved products with photos that only this phone has. Leaves out products whose form is open. */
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
