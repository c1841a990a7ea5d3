import { isGone, UserFacingError } from "@/core/api";
import { failed } from "@/core/loaded";
import { getProductDetail } from "../productConsign/productConsign.service";
import { getCategoryDetail, getReferences, getSubCategories } from "./consign.service";
import { ConsignDetails, detailsOf, usualCondition } from "./consignDetails";
import { emptySlots, pickedPhoto, slotsOf, storedPhoto, withKept } from "./consignPhotos";
import { ProductSender } from "./productSender";
import { findUnfinished, type UnfinishedProduct } from "./unfinishedProduct";

/** What a form begins with: a new product, a saved one, or what its seller could not finish last time. */
export async function openProduct(wantedId: number | null, signal: AbortSignal) {
  const [references, unfinished] = await Promise.all([getReferences(signal), findUnfinished(wantedId)]);
  const { conditions } = references;
  const savedId = wantedId ?? unfinished?.texts.productId ?? null;
  const saved = savedId !== null && (await openSaved(savedId, { conditions, signal, isWanted: savedId === wantedId }));
  const opened = saved || newProduct(conditions);
  const sender = new ProductSender(saved ? saved.productData : null, unfinished?.texts.accepted);
  if (!unfinished) return { references, opened, sender };

  const { identityPhoto, texts } = unfinished;
  const photos = withoutArrived(unfinished, sender.photosThere);
  return {
    references,
    sender,
    key: texts.key,
    opened: {
      ...opened,
      isUnfinished: !texts.accepted,
      details: texts.details,
      // without a saved product there are no later steps, and of one that is handed in only photos are missing
      step: saved ? (texts.accepted ? 2 : texts.step) : 1,
      imagePaths: withKept(
        opened.imagePaths,
        photos,
        texts.accepted && failed(new UserFacingError("Belum di-upload.")),
      ),
      accountIdentityImage: identityPhoto ? pickedPhoto(identityPhoto) : opened.accountIdentityImage,
    },
  };
}

/** They are sent in their order: what the server has had since, the app's end has cut off the answer to. */
function withoutArrived({ texts, photos }: UnfinishedProduct, photosThere: number) {
  let arrived = texts.accepted ? photosThere - texts.photosThere : 0;
  return photos.map((photo) => (photo && arrived-- > 0 ? null : photo));
}

type Conditions = Parameters<typeof usualCondition>[0];

const newProduct = (conditions: Conditions) => ({
  details: ConsignDetails({ selectedCondition: usualCondition(conditions) }),
  imagePaths: emptySlots,
  accountIdentityImage: null,
});

interface Opening {
  readonly conditions: Conditions;
  readonly signal: AbortSignal;
  /** Else it was only kept on this phone, and may have been deleted on another one. */
  readonly isWanted: boolean;
}
async function openSaved(productId: number, { conditions, signal, isWanted }: Opening) {
  const request = getProductDetail(productId, signal);
  const product = await (isWanted ? request : unlessGone(request));
  if (!product) return null;
  // without a category, or when that is gone, its seller chooses another
  const category = product.categoryId ? await unlessGone(getCategoryDetail(product.categoryId, signal)) : null;
  const subCategories = category ? await getSubCategories(category.parentId, signal) : [];
  return {
    productId,
    productData: product,
    saleTypeEnum: product.isOutright === 1 ? ("outright" as const) : ("regular" as const),
    details: detailsOf({ product, category, subCategories, conditions }),
    imagePaths: slotsOf(product),
    accountIdentityImage: product.accountIdentity && storedPhoto(product.accountIdentity.imagePath),
  };
}

async function unlessGone<T>(request: Promise<T>): Promise<T | null> {
  try {
    return await request;
  } catch (error) {
    if (isGone(error)) return null;
    throw error;
  }
}
