import { type Codec, dateTime, int, list, model, type RecordOf, record, text } from "@/core/record";
import { ProductModel } from "@/modules/product/product.model";

/** Products that the seller has grouped under a name and a picture. The API calls a showcase "storefront". */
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

/** The product or showcase that opens with a tap on the banner. */
export const ActionTarget = record("ActionTarget", { productId: int(), storefrontId: int() });
export type ActionTarget = RecordOf<typeof ActionTarget>;

export const Banner = record("Banner", {
  id: int(),
  storeId: int(),
  actionTarget: model(ActionTarget),
  imagePath: text(),
});
export type Banner = RecordOf<typeof Banner>;

const sectionName: Codec<string> = { read: String, write: (name) => name };

/** The first tab of a certified store's page. It is part of the store's response; unreadable parts are left out. */
export const StoreHomeModel = record("StoreHomeModel", {
  productBestSeller: model(ProductModel),
  banners: list(Banner, { or: [] }),
  /** "top-selling" and "banner", in the order that the seller has chosen. */
  sectionOrder: list(sectionName, { or: [] }),
});
export type StoreHomeModel = RecordOf<typeof StoreHomeModel>;
