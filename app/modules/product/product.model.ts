import {
  anyText,
  bool,
  dateTime,
  type Field,
  int,
  json,
  list,
  model,
  money,
  oneOf,
  type RecordOf,
  real,
  record,
  text,
} from "@/core/record";
import { StoreDetailModel } from "./store.model";

export const ProductImageModel = record("ProductImageModel", {
  id: int(),
  imagePath: text({ key: "imageable_path", required: true }),
});
export type ProductImageModel = RecordOf<typeof ProductImageModel>;

/** A field with its value, for example a question to the buyer, a line of the specifications, or a login detail. */
export const AdditionalDataModel = record("AdditionalDataModel", {
  key: text(),
  type: text(),
  label: text(),
  notes: text(),
  regex: text(),
  placeholder: text(),
  /** The server may send a PIN or a player's id as a number. */
  value: anyText(),
});
export type AdditionalDataModel = RecordOf<typeof AdditionalDataModel>;

/** Proves to whom a game account on sale belongs. */
export const AccountIdentityModel = record("AccountIdentityModel", { email: text(), imagePath: text() });
export type AccountIdentityModel = RecordOf<typeof AccountIdentityModel>;

export type PokemonCardTypeEnum = "graded" | "raw";
const cardTypes: Record<PokemonCardTypeEnum, PokemonCardTypeEnum> = { graded: "graded", raw: "raw" };

const cityName = anyText({ or: "" });
/** The name of the city, without the prefix "Kota" from the server. */
const cityLabel: Field<string> = {
  ...cityName,
  read: (name, self) => cityName.read(name, self).replace("Kota ", ""),
};

/** A product. Most responses with products use this model, each with only some of the fields. */
export const ProductModel = record("ProductModel", {
  id: int({ required: true }),
  storeId: int(),
  categoryId: int(),
  code: text(),
  name: text(),
  note: text(),
  description: text({ or: "" }),
  /**
   * The price before the reduction. `priceDownChange` is the amount of the reduction or, on the pages where sellers
   * manage their products, the number of price changes.
   */
  priceDown: money(),
  priceDownChange: int({ or: 0 }),
  price: money(),
  changePrice: money(),
  fee: money(),
  rateDiscountFee: real(),
  rateDiscountType: text(),
  stock: int(),
  isWood: int({ key: "is_wood_packing" }),
  /** The condition as a code; `conditionFromCode` returns its name. */
  condition: int(),
  isWarranty: int(),
  warrantyDate: text(),
  warrantyTerms: text(),
  discount: real(),
  weight: int(),
  weightUnit: text(),
  volume: json(),
  length: json(),
  width: json(),
  height: json(),
  dimensionUnit: json(),
  rate: json(),
  countViewNouser: json(),
  countView: json(),
  countRate: json(),
  countFeed: json(),
  countSearch: json(),
  countOrder: anyText(),
  countSale: json(),
  countFavorite: json(),
  countSend: json(),
  countDiskusi: json(),
  stReview: text(),
  stepReview: json(),
  reviewerId: json(),
  reviewerName: json(),
  createdUserid: json(),
  createdUser: json(),
  createdRole: json(),
  updatedUserid: json(),
  updatedUser: json(),
  updatedRole: json(),
  status: int(),
  approvedAt: text(),
  createdAt: text(),
  updatedAt: text(),
  expiredAt: text(),
  downpriceAdminExpiredAt: text(),
  validUntil: text(),
  storeName: text(),
  seller: text(),
  trophies: int(),
  regionName: text({ or: "" }),
  cityName: cityLabel,
  category: text(),
  images: list(ProductImageModel, { key: "imageable" }),
  imageablePath: text(),
  productImage: text(),
  rangePriceMin: money(),
  is_insurance: int(),
  isWishlist: int(),
  isLike: int(),
  isDislike: int(),
  likes: int(),
  dislikes: int(),
  totalReview: int(),
  totalRating: real(),
  rangePriceMax: money(),
  isCurated: int(),
  isNotify: int(),
  /** When the bidding ends; null without a bidding. After the end, the server may still send the past time. */
  duration: dateTime({ key: "snatch_duration" }),
  isAuction: bool(),
  marksoldAt: text(),
  inactiveAt: text(),
  productLogId: int(),
  rangePriceMinCurated: money(),
  rangePriceMinHalfCurated: money(),
  rangePriceMaxHalfCurated: money(),
  /** Whether the product is selected in a complaint, and how many pieces. The app's own form uses `LineChoice`. */
  isProductComplaintSelected: bool({ key: "isProductComplaintSelected", or: false }),
  complaintProductQty: int({ key: "complaintProductQty" }),
  isFirstBuyer: bool(),
  yourBid: json(),
  store: model(StoreDetailModel),
  snatchStartAt: json(),
  /** The bids, as sent by the server. `readBids` decodes them. */
  dataBidders: list(json()),
  highestBid: money(),
  /** The price for which the product was sold. */
  productSale: money(),
  /** The chat room where the seller and the staff talk about this product. */
  roomId: int({ key: "consign_chat_room_id" }),
  isShockdrop: int({ or: 0 }),
  secondMarketPrice: money({ key: "second_marketprice" }),
  rangePriceMaxCurated: money(),
  ratePriceDemand: text(),
  ratePriceMax: text(),
  ratePriceCurated: text(),
  isVoucher: int(),
  isCertified: int(),
  isVlStore: int(),
  appealPrice: money(),
  isOutright: int(),
  pokemonCardType: oneOf(cardTypes),
  minimumBuy: int(),
  gameSalesTypeId: int(),
  gameId: int(),
  gameName: text(),
  salesTypeId: int(),
  salesTypeName: text(),
  additionalData: list(AdditionalDataModel, { or: [] }),
  specifications: list(AdditionalDataModel, { or: [] }),
  /** "account_item" for game accounts and game items. */
  type: text(),
  accountIdentity: model(AccountIdentityModel),
});
export type ProductModel = RecordOf<typeof ProductModel>;
