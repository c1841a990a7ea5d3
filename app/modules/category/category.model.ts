import { int, type RecordOf, real, record, text } from "@/core/record";

const category = {
  id: int(),
  name: text(),
  specification: text(),
  image: text(),
  isDiscount: int(),
  discountRate: real(),
};

/** A category that contains other categories. */
export const CategoryProductModel = record("CategoryProductModel", { ...category, hasChild: int() });
export type CategoryProductModel = RecordOf<typeof CategoryProductModel>;

/** A category that contains products. */
export const SubCategoryProductModel = record("SubCategoryProductModel", {
  ...category,
  parent: int(),
  parentId: int(),
  parentName: text(),
});
export type SubCategoryProductModel = RecordOf<typeof SubCategoryProductModel>;

/** A category that contains products, as the home page, the feed and the search show it. */
export const RecommendedProductCategoryModel = record("RecommendedProductCategoryModel", {
  id: int(),
  name: text(),
  image: text(),
  wordingSale: text(),
});
export type RecommendedProductCategoryModel = RecordOf<typeof RecommendedProductCategoryModel>;

/** A category that the home page highlights, sometimes with a promotion. */
export const SpecialCategoryModel = record("SpecialCategoryModel", {
  id: int(),
  name: text(),
  isPromo: int({ or: 0 }),
  promoDescription: text(),
  imagePath: text(),
});
export type SpecialCategoryModel = RecordOf<typeof SpecialCategoryModel>;

export const BrandCategoryModel = record("BrandCategoryModel", {
  id: int({ required: true }),
  type: text(),
  identityId: int(),
  slug: text(),
  imagePath: text(),
  orderBy: int(),
  isDisabled: int(),
  wordingSale: text(),
  /** The path of the brand's products in the API, without the leading "/". */
  url: text(),
});
export type BrandCategoryModel = RecordOf<typeof BrandCategoryModel>;
