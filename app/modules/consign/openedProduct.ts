import { UserFacingError, unlessGone } from "@/core/api";
import { failed } from "@/core/loaded";
import type { ProductModel } from "../product/product.model";
import { getProductDetail } from "../productConsign/productConsign.service";
import { isHandedIn, productStatusOf } from "../productConsign/productStatus";
import { getCategoryDetail, getReferences, getSubCategories } from "./consign.service";
import { ConsignDetails, completingFields, detailsOf, usualCondition, withChanges } from "./consignDetails";
import { emptySlots, pickedPhoto, slotsOf, storedPhoto, withKept } from "./consignPhotos";
import { ProductSender } from "./productSender";
import { findUnfinished, leaveToLists, type UnfinishedProduct } from "./unfinishedProduct";
import { findPresentVoucher } from "./voucher.service";

/** What a form begins with: a new product, a saved one, or what its seller could not finish last time. */
export async function openProduct(wantedId: number | null, signal: AbortSignal) {
  const references = await getReferences(signal);
  const question = { conditions: references.conditions, signal };
  const { saved, unfinished } = await findBeginning(wantedId, question);
  const opened = saved?.opened ?? newProduct(question);
  const { productData: product, details } = opened;

  const typed = unfinished && typedFor(saved, unfinished);
  const isDraft = product !== null && productStatusOf(product) === "draft";
  // a draft that this phone has sent whole lacks nothing but photos either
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
      // without a saved product there are no later steps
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
  readonly saved: Awaited<ReturnType<typeof openSaved>>;
  readonly unfinished: UnfinishedProduct | null;
}

/** Nobody goes on with a new product that has been handed in since, on another phone or just before the app's end. */
async function findBeginning(wantedId: number | null, question: Question): Promise<Beginning> {
  const unfinished = await findUnfinished(wantedId);
  const savedId = wantedId ?? unfinished?.texts.productId ?? null;
  const saved = savedId === null ? null : await openSaved(savedId, { ...question, isWanted: savedId === wantedId });
  const hasMovedOn = saved !== null && productStatusOf(saved.opened.productData) !== "draft";
  if (wantedId !== null || !unfinished || !hasMovedOn) return { saved, unfinished };
  await leaveToLists(unfinished);
  return findBeginning(null, question);
}

/**
 * What was typed counts until the product has moved on: then the server knows better. What another phone has changed
 * meanwhile is newer, and replaces nothing else.
 */
function typedFor(saved: Beginning["saved"], { texts: { details, stReview, savedProduct } }: UnfinishedProduct) {
  if (!saved || !details) return details;
  const { productData: product, details: now } = saved.opened;
  if (isHandedIn(product) || product.stReview !== stReview) return null;
  return savedProduct ? withChanges(details, saved.detailsAt(savedProduct), now) : details;
}

/**
 * Reads category and voucher again, for the fee depends on both and may have changed since. What can't be read stays as
 * it was.
 */
async function withPresentFee(details: ConsignDetails, product: ProductModel | null, signal: AbortSignal) {
  const { selectedCategory: category, selectedSubCategory: chosen, voucher } = details;
  const [subCategories, present] = await Promise.all([
    category && chosen && getSubCategories(category.id, signal).catch(() => null),
    voucher && findPresentVoucher(voucher.code, signal).catch(() => voucher),
  ]);
  // a product saved with a voucher keeps the fee of that one: another, chosen since and never sent, gives way to it
  const isOvertaken =
    product?.isVoucher === 1 &&
    (product.rateDiscountFee !== present?.rate || product.rateDiscountType !== present.discountType);
  return details.copyWith({
    selectedSubCategory: subCategories?.find(({ id }) => id === chosen?.id) ?? chosen,
    voucher: isOvertaken ? null : present,
  });
}

/**
 * Leaves out the photos that have arrived although the app ended before their answers. Photos are sent in order, so
 * these are the first ones, as many as the server has gained since.
 */
function withoutArrived({ texts, photos }: UnfinishedProduct, photosThere: number) {
  let arrived = texts.photosThere === null ? 0 : photosThere - texts.photosThere;
  return photos.map((photo) => (photo && arrived-- > 0 ? null : photo));
}

const newProduct = ({ conditions }: Question) => ({
  productData: null,
  details: ConsignDetails({ selectedCondition: usualCondition(conditions) }),
  imagePaths: emptySlots,
  accountIdentityImage: null,
});

interface Opening extends Question {
  /** Else it was only kept on this phone, and may have been deleted on another one. */
  readonly isWanted: boolean;
}
async function openSaved(productId: number, { conditions, signal, isWanted }: Opening) {
  const request = getProductDetail(productId, signal);
  const product = await (isWanted ? request : unlessGone(request));
  if (!product) return null;
  // without a category, or when that is gone, its seller chooses another
  const category = product.categoryId ? await unlessGone(getCategoryDetail(product.categoryId, signal)) : null;
  const subCategories = category?.parentId ? await getSubCategories(category.parentId, signal) : [];
  const references = { category, subCategories, conditions };
  return {
    opened: {
      productId,
      productData: product,
      saleTypeEnum: product.isOutright === 1 ? ("outright" as const) : ("regular" as const),
      details: detailsOf({ product, ...references }),
      imagePaths: slotsOf(product),
      accountIdentityImage: product.accountIdentity && storedPhoto(product.accountIdentity.imagePath),
    },
    /** The same as the server had them earlier, apart from the name of another category. */
    detailsAt: (earlier: ProductModel) =>
      detailsOf({
        ...references,
        product: earlier,
        category: earlier.categoryId === product.categoryId ? category : null,
      }),
  };
}
