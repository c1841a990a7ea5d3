import { int, json, list, money, type RecordOf, real, record, text } from "@/core/record";
import { AdditionalDataModel } from "../product/product.model";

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

/** One way of selling what belongs to a game. */
export const SalesTypeIdsModel = record("SalesTypeIdsModel", {
  id: int(),
  title: text(),
  slug: text(),
  imagePath: text(),
  additionalData: list(AdditionalDataModel),
  /** What the seller's description begins with. */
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

/** What the seller finally picks. It may have a rule of its own for the fee; see `countFee`. */
export const SubCategoryModel = record("SubCategoryModel", {
  id: int({ required: true }),
  parentId: int(),
  parentName: text(),
  name: text({ required: true }),
  specification: text(),
  discount: int({ key: "is_discount" }),
  discountRate: real(),
  image: text(),
  /** "percentage" or "nominal" */
  isType: text(),
});
export type SubCategoryModel = RecordOf<typeof SubCategoryModel>;

/** One category with all that is known of it. */
export const DetailCategoryModel = record("DetailCategoryModel", {
  id: int({ required: true }),
  /** None of a top category, which the server also writes as 0. */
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

/** What the marketplace keeps of a price between `min` and `max`. */
export const FeeModel = record("FeeModel", {
  id: int({ required: true }),
  min: int({ required: true }),
  max: int({ required: true }),
  /** Rupiah when the type is "fixed", else a percentage of the price. */
  fee: real({ required: true }),
  type: text({ required: true }),
  createdAt: text({ or: "" }),
  updatedAt: text(),
});
export type FeeModel = RecordOf<typeof FeeModel>;

/** What similar products fetch. */
export const PriceForecastModel = record("PriceForecastModel", { min: money(), max: money() });
export type PriceForecastModel = RecordOf<typeof PriceForecastModel>;

/** An outright sale goes to the marketplace itself, without a fee. */
export type SaleTypeEnum = "regular" | "outright";

/** Still being tried out. */
export const betaCategoryId = 54;
export const tradingCardSubCategoryId = 50;
export const gameAccountSubCategoryId = 55;
const gameItemSubCategoryId = 56;

/** Accounts and items of games go nowhere: they have neither weight nor condition nor warranty. */
export const isGameProduct = (subCategory: { readonly id: number } | null) =>
  subCategory?.id === gameAccountSubCategoryId || subCategory?.id === gameItemSubCategoryId;
