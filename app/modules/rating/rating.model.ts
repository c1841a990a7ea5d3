import { dateTime, int, json, list, model, money, type RecordOf, real, record, text } from "@/core/record";
import { ProductModel } from "../product/product.model";

export const RatingImageable = record("RatingImageable", { id: int(), imageablePath: text(), imageableId: int() });
export type RatingImageable = RecordOf<typeof RatingImageable>;

export const RatingReviewer = record("RatingReviewer", {
  id: int(),
  name: text(),
  picture: text({ key: "profile_picture_path" }),
  /** 1: the marketplace has seen his identity card. */
  verificationIdentityStatus: int(),
});
export type RatingReviewer = RecordOf<typeof RatingReviewer>;

/** What somebody said of a seller, a buyer or a product. */
export const RatingModel = record("RatingModel", {
  id: int(),
  reviewableType: text(),
  reviewableId: text(),
  userId: int(),
  productId: int(),
  storeId: int(),
  /** In stars. */
  rate: int(),
  message: text(),
  isMedia: int(),
  isRead: int(),
  isReply: int(),
  createdAt: dateTime(),
  updatedAt: dateTime(),
  /** How many found it helpful, and 1 when the member is one of them. */
  helps: int(),
  isHelp: int(),
  product: model(ProductModel),
  imageable: list(RatingImageable),
  commentable: json(),
  reviewer: model(RatingReviewer),
});
export type RatingModel = RecordOf<typeof RatingModel>;

/** Whose ratings a list shows. */
export const RatedUserModel = record("RatedUserModel", {
  user: model(RatingReviewer),
  totalRate: real({ or: 0 }),
  totalRateCount: int({ or: 0 }),
  totalTransaction: int({ or: 0 }),
});
export type RatedUserModel = RecordOf<typeof RatedUserModel>;

/** The other side of an order. */
export const RatedPartyModel = record("RatedPartyModel", {
  id: int(),
  name: text(),
  /** Only a store has one, and is certified or not. */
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

/** An order that the member has rated, or still can. */
export const ProductRatingModel = record("ProductRatingModel", {
  /** The order's number. */
  id: int({ required: true }),
  product: model(RatedProductModel),
  isRating: int(),
  /** In stars; 0 without a rating. */
  rate: int({ or: 0 }),
  /** 1 while it can be given. */
  isCanRating: int(),
  currentDate: dateTime(),
  buyer: model(RatedPartyModel),
  store: model(RatedPartyModel),
});
export type ProductRatingModel = RecordOf<typeof ProductRatingModel>;
