import { dateTime, int, json, list, model, money, type RecordOf, real, record, text } from "@/core/record";
import { ProductModel } from "@/modules/product/product.model";

export const RatingImageable = record("RatingImageable", { id: int(), imageablePath: text(), imageableId: int() });
export type RatingImageable = RecordOf<typeof RatingImageable>;

export const RatingReviewer = record("RatingReviewer", {
  id: int(),
  name: text(),
  picture: text({ key: "profile_picture_path" }),
  /** 1 if the marketplace has verified the person's identity card. */
  verificationIdentityStatus: int(),
});
export type RatingReviewer = RecordOf<typeof RatingReviewer>;

/** A review that a buyer has written about a seller, or a seller about a buyer. */
export const RatingModel = record("RatingModel", {
  id: int(),
  reviewableType: text(),
  reviewableId: text(),
  userId: int(),
  productId: int(),
  storeId: int(),
  /** The number of stars. */
  rate: int(),
  message: text(),
  isMedia: int(),
  isRead: int(),
  isReply: int(),
  createdAt: dateTime(),
  updatedAt: dateTime(),
  /** How many members found the review helpful. `isHelp` is 1 if the signed-in member is among them. */
  helps: int(),
  isHelp: int(),
  product: model(ProductModel),
  imageable: list(RatingImageable),
  commentable: json(),
  reviewer: model(RatingReviewer),
});
export type RatingModel = RecordOf<typeof RatingModel>;

/** The person that the ratings in a list are about. */
export const RatedUserModel = record("RatedUserModel", {
  user: model(RatingReviewer),
  totalRate: real({ or: 0 }),
  totalRateCount: int({ or: 0 }),
  totalTransaction: int({ or: 0 }),
});
export type RatedUserModel = RecordOf<typeof RatedUserModel>;

/** One side of an order: the store or the buyer. */
export const RatedPartyModel = record("RatedPartyModel", {
  id: int(),
  name: text(),
  /** Only stores have `userId` and `isCertified`. */
  userId: int(),
  isCertified: int(),
  totalRating: int({ or: 0 }),
  profilePicturePath: text(),
  verificationIdentityStatus: int(),
});
export type RatedPartyModel = RecordOf<typeof RatedPartyModel>;

export const RatedProductModel = record("RatedProductModel", {
  id: int(),
  storeId: int(),
  categoryId: int(),
  name: text(),
  price: money(),
  stock: int(),
  link: text(),
  countSale: json(),
  fee: money(),
  isWoodPacking: int(),
  isInsurance: int(),
  imageablePath: text(),
});
export type RatedProductModel = RecordOf<typeof RatedProductModel>;

/** A finished order, and the rating that the member has given the other side. */
export const ProductRatingModel = record("ProductRatingModel", {
  /** The id of the order. */
  id: int({ required: true }),
  product: model(RatedProductModel),
  isRating: int(),
  /** The number of stars; 0 without a rating. */
  rate: int({ or: 0 }),
  /** 1 while the member can rate the order. */
  isCanRating: int(),
  currentDate: dateTime(),
  buyer: model(RatedPartyModel),
  store: model(RatedPartyModel),
});
export type ProductRatingModel = RecordOf<typeof ProductRatingModel>;
