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

/** The product or the showcase that a banner advertises. */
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

/** The bestseller and banners on the first tab of a certified store's page. The server sends them with the store. */
export const StoreHomeModel = record("StoreHomeModel", {
  productBestSeller: model(ProductModel),
  banners: list(Banner, { or: [] }),
  /** The names of the sections, such as "top-selling" and "banner", in the seller's order. May be empty. */
  sectionOrder: list(sectionName, { or: [] }),
});
export type StoreHomeModel = RecordOf<typeof StoreHomeModel>;
