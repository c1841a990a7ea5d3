import { dateTime, int, type Kind, list, model, type RecordOf, record, text } from "@/core/record";
import { ProductModel } from "../product/product.model";

/** What a seller has put together under a name and a picture. */
export const StoreShowcaseModel = record("StoreShowcaseModel", {
  id: int(),
  name: text(),
  storeId: int(),
  description: text(),
  link: text(),
  image: text({ key: "image_path" }),
  createdAt: dateTime(),
  updatedAt: dateTime(),
  products: list(ProductModel, { key: "product", or: [] }),
});
export type StoreShowcaseModel = RecordOf<typeof StoreShowcaseModel>;

/** What a tap on a banner opens. */
export const ActionTarget = record("ActionTarget", { productId: int(), storefrontId: int() });
export type ActionTarget = RecordOf<typeof ActionTarget>;

export const Banner = record("Banner", {
  id: int(),
  storeId: int(),
  actionTarget: model(ActionTarget),
  imagePath: text(),
});
export type Banner = RecordOf<typeof Banner>;

const sectionName: Kind<string> = { read: String, write: (name) => name };

/** What a certified store shows on the first tab of its page. It comes with the store; an odd part of it is left out. */
export const StoreHomeModel = record("StoreHomeModel", {
  productBestSeller: model(ProductModel),
  banners: list(Banner, { or: [] }),
  /** "top-selling" and "banner" in the order that the seller likes. */
  sectionOrder: list(sectionName, { or: [] }),
});
export type StoreHomeModel = RecordOf<typeof StoreHomeModel>;
