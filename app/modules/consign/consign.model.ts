import { int, json, list, money, type RecordOf, real, record, text } from "@/core/record";
import { AdditionalDataModel } from "@/modules/product/product.model";

/** A game whose accounts or items can be sold. */
export const GameIdsModel = record("GameIdsModel", {
  id: int(),
  title: text(),
  slug: text(),
  imagePath: text(),
  platform: text(),
  publisherGameName: text(),
});
export type GameIdsModel = RecordOf<typeof GameIdsModel>;

/** A sales type: one way to sell the accounts or items of a game. */
export const SalesTypeIdsModel = record("SalesTypeIdsModel", {
  id: int(),
  title: text(),
  slug: text(),
  imagePath: text(),
  additionalData: list(AdditionalDataModel),
  /** The text that the product description starts with, for the seller to complete. */
  descriptionTemplate: text(),
});
export type SalesTypeIdsModel = RecordOf<typeof SalesTypeIdsModel>;

export const CategoryModel = record("CategoryModel", {
  id: int({ required: true }),
  parentId: int({ key: "parentId" }),
  name: text({ required: true }),
  specification: text(),
  discount: int({ key: "is_discount" }),
  discountRate: real(),
  hasChild: int({ or: 0 }),
});
export type CategoryModel = RecordOf<typeof CategoryModel>;

/** A category that the seller can choose for a product. Some have their own fee rule; see `calculateFee`. */
export const SubCategoryModel = record("SubCategoryModel", {
  id: int({ required: true }),
  parentId: int(),
  parentName: text(),
  name: text({ required: true }),
  specification: text(),
  discount: int({ key: "is_discount" }),
  discountRate: real(),
  image: text(),
  /** If this is "percentage", `discountRate` is a percentage, otherwise an amount in rupiah. */
  isType: text(),
});
export type SubCategoryModel = RecordOf<typeof SubCategoryModel>;

export const DetailCategoryModel = record("DetailCategoryModel", {
  id: int({ required: true }),
  /** Null or 0 for a top-level category. */
  parentId: int(),
  parentChild: int({ or: 0 }),
  parentName: text({ or: "" }),
  name: text({ required: true }),
  description: text({ or: "" }),
  specification: text({ or: "" }),
  link: text({ or: "" }),
  icon: json(),
  orderBy: int({ or: 0 }),
  status: int({ or: 0 }),
  folder: text({ or: "" }),
  image: text({ or: "" }),
  createdAt: text({ or: "" }),
  updatedAt: text({ or: "" }),
});
export type DetailCategoryModel = RecordOf<typeof DetailCategoryModel>;

/** A fee band: the marketplace's fee for prices from `min` to `max`. */
export const FeeModel = record("FeeModel", {
  id: int({ required: true }),
  min: int({ required: true }),
  max: int({ required: true }),
  /** In rupiah if `type` is "fixed", otherwise a percentage of the price. */
  fee: real({ required: true }),
  type: text({ required: true }),
  createdAt: text({ or: "" }),
  updatedAt: text(),
});
export type FeeModel = RecordOf<typeof FeeModel>;

/** The price range of similar products. */
export const PriceForecastModel = record("PriceForecastModel", { min: money(), max: money() });
export type PriceForecastModel = RecordOf<typeof PriceForecastModel>;

/** "outright" sells the product to the marketplace itself, without a fee. */
export type SaleTypeEnum = "regular" | "outright";

/** A category that is still in beta. */
export const betaCategoryId = 54;
export const tradingCardSubCategoryId = 50;
export const gameAccountSubCategoryId = 55;
const gameItemSubCategoryId = 56;

/** True for game accounts and game items. They are not shipped, and have no weight, condition or warranty. */
export const isGameProduct = (subCategory: { readonly id: number } | null) =>
  subCategory?.id === gameAccountSubCategoryId || subCategory?.id === gameItemSubCategoryId;
