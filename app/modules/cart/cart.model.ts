import { bool, int, list, money, type RecordOf, record, text } from "@/core/record";

/** A line of the cart. */
export const Product = record("Product", {
  id: int({ required: true }),
  storeId: int(),
  name: text(),
  price: money(),
  stock: int(),
  link: text(),
  countSale: int(),
  fee: money(),
  imageablePath: text(),
  /** The line's own number. */
  cartId: int({ required: true }),
  /** 1 when it only goes out insured; wooden packing likewise. */
  isInsurance: int(),
  isWoodPacking: int(),
  isWishList: int({ key: "is_wishlist" }),
  /** 1 when it is chosen for the checkout. */
  selected: int({ key: "is_checked", or: 0 }),
  qty: int(),
  productVariantId: int(),
  minimumBuy: int(),
});
export type Product = RecordOf<typeof Product>;

/** What the cart holds of one store. */
export const CartModel = record("CartModel", {
  id: int({ required: true }),
  name: text(),
  profilePicturePath: text(),
  /** 2 for a registered identity. */
  verificationIdentityStatus: int(),
  products: list(Product, { key: "product", or: [] }),
  regionCode: int(),
  cityId: int(),
  cityName: text(),
  certified: int({ key: "is_certified", or: 0 }),
  /** As the server says; `isStoreSelected` follows the lines. */
  selected: bool({ or: false }),
});
export type CartModel = RecordOf<typeof CartModel>;
