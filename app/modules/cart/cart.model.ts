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
  /** The id of the cart line; `id` is the id of the product. */
  cartId: int({ required: true }),
  /** 1 if the product is only sent with insurance. `isWoodPacking` says the same of a wooden crate. */
  isInsurance: int(),
  isWoodPacking: int(),
  isWishList: int({ key: "is_wishlist" }),
  /** 1 if the line is selected for the checkout. */
  selected: int({ key: "is_checked", or: 0 }),
  qty: int(),
  productVariantId: int(),
  minimumBuy: int(),
});
export type Product = RecordOf<typeof Product>;

/** One store's part of the cart. */
export const CartModel = record("CartModel", {
  id: int({ required: true }),
  name: text(),
  profilePicturePath: text(),
  /** 2 if the marketplace has checked the seller's identity. */
  verificationIdentityStatus: int(),
  products: list(Product, { key: "product", or: [] }),
  regionCode: int(),
  cityId: int(),
  cityName: text(),
  certified: int({ key: "is_certified", or: 0 }),
  /** The server's value. The app uses `isStoreSelected` instead, which is calculated from the lines. */
  selected: bool({ or: false }),
});
export type CartModel = RecordOf<typeof CartModel>;
