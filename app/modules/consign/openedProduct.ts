import { nullIfGone, UserFacingError } from "@/core/api";
import { failed } from "@/core/loaded";
import type { ProductModel } from "@/modules/product/product.model";
import { getCategoryDetail, getReferences, getSubCategories } from "./consign.service";
import { ConsignDetails, completingFields, detailsOf, usualCondition, withChanges } from "./consignDetails";
import { emptySlots, pickedPhoto, slotsOf, storedPhoto, withKept, withoutArrived } from "./consignPhotos";
import { ProductSender } from "./productSender";
import { isHandedIn, productStatusOf } from "./productStatus";
import { getProductDetail } from "./sellerProduct.service";
import { findUnfinished, keepOnlyPhotos, type UnfinishedProduct } from "./unfinishedProduct";
import { findPresentVoucher } from "./voucher.service";

/** Loads what a form starts with: a new product, a saved product, or a product that the seller has not finished. */
export async function openProduct(wantedId: number | null, signal: AbortSignal) {
  const references = await getReferences(signal);
  const question = { conditions: references.conditions, signal };
  const { saved, unfinished } = await findBeginning(wantedId, question);
  const opened = saved?.opened ?? newProduct(question);
  const { productData: product, details } = opened;

  const typed = unfinished && typedFor(saved, unfinished);
  const isDraft = product !== null && productStatusOf(product) === "draft";
  // if this phone has stored only photos for a draft, the server has accepted the draft's details
  const isThere = product !== null && (isDraft ? unfinished !== null && !typed : isHandedIn(product));
  const accepted = isThere ? { isDraft, fields: completingFields(details, isDraft) } : null;
  const sender = new ProductSender({ product, accepted, creation: unfinished?.texts.creation });
  if (!unfinished) return { references, sender, opened };

  const { texts, identityPhoto } = unfinished;
  const photos = withoutArrived(unfinished, sender.photosThere);
  const lacksPhotos = isThere && photos.some(Boolean);
  return {
    references,
    sender,
    key: texts.key,
    opened: {
      ...opened,
      ...(typed && { isUnfinished: true, details: await withPresentFee(typed, product, signal) }),
      ...(typed && identityPhoto && { accountIdentityImage: pickedPhoto(identityPhoto) }),
      // the later steps need a saved product
      step: lacksPhotos ? 2 : typed && product ? texts.step : 1,
      imagePaths: withKept(opened.imagePaths, photos, isThere ? failed(new UserFacingError("Belum di-upload.")) : null),
    },
  };
}

interface Question {
  readonly conditions: Parameters<typeof usualCondition>[0];
  readonly signal: AbortSignal;
}
interface Beginning {
  readonly saved: Awaited<ReturnType<typeof openSaved>> | null;
  readonly unfinished: UnfinishedProduct | null;
}

/**
 * Finds the saved product and the stored input to start with. Skips the input of a new product that has been submitted
 * since, by another phone or just before the app was closed.
 */
async function findBeginning(wantedId: number | null, question: Question): Promise<Beginning> {
  if (wantedId !== null) {
    const saved = await openSaved(wantedId, question);
    return { saved, unfinished: await findUnfinished(wantedId, saved.opened.productData.name) };
  }
  const unfinished = await findUnfinished(null);
  const savedId = unfinished?.texts.productId ?? null;
  // the product may have been deleted since
  const saved = savedId === null ? null : await nullIfGone(openSaved(savedId, question));
  const hasMovedOn = saved !== null && productStatusOf(saved.opened.productData) !== "draft";
  if (!unfinished || !hasMovedOn) return { saved, unfinished };
  await keepOnlyPhotos(unfinished);
  return findBeginning(null, question);
}

/**
 * Returns the stored details, updated with newer changes from another phone. Returns null if none are stored. Also
 * returns null if the product is handed in (see `isHandedIn`), or if its review status has changed since: then the
 * server's details count.
 */
function typedFor(saved: Beginning["saved"], { texts: { details, stReview, savedProduct } }: UnfinishedProduct) {
  if (!saved || !details) return details;
  const { productData: product, details: now } = saved.opened;
  if (isHandedIn(product) || product.stReview !== stReview) return null;
  return savedProduct ? withChanges(details, saved.detailsAt(savedProduct), now) : details;
}

/**
 * Loads the sub-category and the voucher again, because the fee depends on both and may have changed. A voucher that
 * the server refuses or no longer finds is removed. After any other failure, the stored values stay.
 */
async function withPresentFee(details: ConsignDetails, product: ProductModel | null, signal: AbortSignal) {
  const { selectedCategory: category, selectedSubCategory: chosen, voucher } = details;
  const [subCategories, present] = await Promise.all([
    category && chosen && getSubCategories(category.id, signal).catch(() => null),
    voucher && findPresentVoucher(voucher.code, signal).catch(() => voucher),
  ]);
  // a product that was saved with a voucher keeps that voucher's fee: a voucher chosen later and never sent is dropped
  const isOvertaken =
    product?.isVoucher === 1 &&
    (product.rateDiscountFee !== present?.rate || product.rateDiscountType !== present.discountType);
  return details.copyWith({
    selectedSubCategory: subCategories?.find(({ id }) => id === chosen?.id) ?? chosen,
    voucher: isOvertaken ? null : present,
  });
}

const newProduct = ({ conditions }: Question) => ({
  productData: null,
  details: ConsignDetails({ selectedCondition: usualCondition(conditions) }),
  imagePaths: emptySlots,
  accountIdentityImage: null,
});

async function openSaved(productId: number, { conditions, signal }: Question) {
  const product = await getProductDetail(productId, signal);
  // if the product has no category, or its category or the parent no longer exists, the seller chooses a new category
  const saved = product.categoryId ? await nullIfGone(getCategoryDetail(product.categoryId, signal)) : null;
  const subCategories = saved?.parentId ? await nullIfGone(getSubCategories(saved.parentId, signal)) : [];
  const category = subCategories && saved;
  const references = { category, subCategories: subCategories ?? [], conditions };
  return {
    opened: {
      productId,
      productData: product,
      saleTypeEnum: product.isOutright === 1 ? ("outright" as const) : ("regular" as const),
      details: detailsOf({ product, ...references }),
      imagePaths: slotsOf(product),
      accountIdentityImage: product.accountIdentity && storedPhoto(product.accountIdentity.imagePath),
    },
    /** Returns the form's details for an earlier version of the product, without the category if it has changed. */
    detailsAt: (earlier: ProductModel) =>
      detailsOf({
        ...references,
        product: earlier,
        category: earlier.categoryId === product.categoryId ? category : null,
      }),
  };
}
