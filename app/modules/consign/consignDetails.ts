import { equal } from "@/core/equal";
import { bool, int, model, oneOf, type RecordOf, record, text } from "@/core/record";
import { ConditionModel } from "@/modules/filter/filter.model";
import type { PokemonCardTypeEnum, ProductModel } from "@/modules/product/product.model";
import { containsEmoji } from "@/ui/format/texts";
import {
  CategoryModel,
  type DetailCategoryModel,
  gameAccountSubCategoryId,
  isGameProduct,
  type SalesTypeIdsModel,
  type SaleTypeEnum,
  SubCategoryModel,
  tradingCardSubCategoryId,
} from "./consign.model";
import { VoucherModel } from "./voucher.model";

/** The seller's input in the form, except the photos. Weight, stock and size are stored as the typed text. */
export const ConsignDetails = record("ConsignDetails", {
  productName: text({ or: "" }),
  selectedCategory: model(CategoryModel),
  selectedSubCategory: model(SubCategoryModel),
  pokemonCardType: oneOf<PokemonCardTypeEnum>({ graded: "graded", raw: "raw" }),
  selectedGameId: int(),
  selectedSalesTypeId: int(),
  price: int({ or: 0 }),
  /** The option "Saya tidak tau harga": the seller doesn't know a price, and the staff will suggest one. */
  isUnsetPrice: bool({ or: false }),
  voucher: model(VoucherModel),
  /** In grams. */
  weight: text({ or: "" }),
  stock: text({ or: "" }),
  length: text({ or: "" }),
  width: text({ or: "" }),
  height: text({ or: "" }),
  isWoodPackage: bool({ or: false }),
  isInsurance: bool({ or: false }),
  selectedCondition: model(ConditionModel),
  /** The day on which the warranty ends, without a time zone: "2026-01-05T00:00:00.000". Null without a warranty. */
  warranty: text(),
  productDescription: text({ or: "" }),
  /** The e-mail address with which the game account is registered. */
  email: text(),
});
export type ConsignDetails = RecordOf<typeof ConsignDetails>;

/** The condition that is preselected for a new product. */
export const usualCondition = (conditions: readonly ConditionModel[]) => conditions[2] ?? null;

interface SavedProduct {
  readonly product: ProductModel;
  /** Null if the product has no category, or if the category has changed or no longer exists. */
  readonly category: DetailCategoryModel | null;
  readonly subCategories: readonly SubCategoryModel[];
  readonly conditions: readonly ConditionModel[];
}

/** Returns the form's details for a saved product. */
export function detailsOf({ product, category, subCategories, conditions }: SavedProduct): ConsignDetails {
  const { condition } = product;
  return ConsignDetails({
    productName: product.name ?? "",
    selectedCategory: category && topCategoryOf(category),
    selectedSubCategory: subCategories.findLast(({ id }) => id === category?.id) ?? null,
    pokemonCardType: product.pokemonCardType,
    selectedGameId: product.gameId,
    selectedSalesTypeId: product.salesTypeId,
    price: product.price ?? 0,
    weight: String(product.weight ?? 0),
    stock: String(product.stock ?? 0),
    length: String(product.length ?? 0),
    width: String(product.width ?? 0),
    height: String(product.height ?? 0),
    isWoodPackage: product.isWood === 1,
    isInsurance: product.is_insurance === 1,
    selectedCondition: conditions.find(({ id }) => id === condition) ?? usualCondition(conditions),
    // for a product without a warranty, the server may return the empty text that this form has sent
    warranty: product.warrantyDate || null,
    productDescription: product.description || category?.specification,
    email: product.accountIdentity?.email ?? null,
  });
}

/** Applies the changes between `before` and `after` to `details`. A new price also unticks "Saya tidak tau harga". */
export function withChanges(details: ConsignDetails, before: ConsignDetails, after: ConsignDetails): ConsignDetails {
  const last = before.toJSON();
  const changes = Object.entries(after.toJSON()).filter(([field, value]) => !equal(value, last[field]));
  const changed = ConsignDetails.fromJson({ ...details.toJSON(), ...Object.fromEntries(changes) });
  return before.price === after.price ? changed : changed.copyWith({ isUnsetPrice: false });
}

/** Returns the parent category, or the category itself if the seller has chosen no sub-category. */
function topCategoryOf({ id, parentId, parentName, parentChild, name, specification }: DetailCategoryModel) {
  if (!parentId) return CategoryModel({ id, name, specification });
  return CategoryModel({ id: parentId, name: parentName, specification, hasChild: parentChild });
}

/** Selects a sub-category, replaces the description with its template, and clears the game and the sales type. */
export const choiceOf = (subCategory: SubCategoryModel): Partial<ConsignDetails> => ({
  selectedSubCategory: subCategory,
  productDescription: subCategory.specification ?? noDescription,
  pokemonCardType: subCategory.id === tradingCardSubCategoryId ? "graded" : null,
  selectedGameId: null,
  selectedSalesTypeId: null,
});

/** The description when the sub-category has no template. */
const noDescription = "-";

/** Returns the problems of the first step. The server checks category and game; `lacksPrice` checks the price. */
export const basicsProblems = ({ productName, weight, stock, selectedSubCategory }: ConsignDetails) => ({
  productName: nameProblem(productName),
  weight: isGameProduct(selectedSubCategory) ? undefined : amountProblem("Berat", weight),
  stock: amountProblem("Stok", stock),
});

function nameProblem(name: string): string | undefined {
  if (!name.trim()) return "Nama Produk tidak boleh kosong";
  return containsEmoji(name) ? "Nama Produk tidak boleh mengandung emoji" : undefined;
}

const amountProblem = (label: string, typed: string) =>
  typed === "" || typed === "0" ? `${label} masih kosong` : undefined;

export const lacksPrice = ({ price, isUnsetPrice }: ConsignDetails) => !price && !isUnsetPrice;

/**
 * Returns the problems of the last step. A warranty that is switched on needs a date. The description starts with a
 * template from the sub-category or the sales type: an unchanged template counts as empty.
 */
export const lastProblems = (
  { productDescription, warranty, ...details }: ConsignDetails,
  isWarrantyOn: boolean,
  salesTypes: readonly SalesTypeIdsModel[] = [],
) => {
  const salesType = salesTypes.find(({ id }) => id === details.selectedSalesTypeId);
  const templates = [
    "",
    noDescription,
    details.selectedSubCategory?.specification?.trim(),
    salesType?.descriptionTemplate?.trim(),
  ];
  return {
    productDescription: templates.includes(productDescription.trim()) ? "Deskripsi masih kosong" : undefined,
    warranty: isWarrantyOn && !warranty ? "Tanggal Garansi masih kosong" : undefined,
  };
};

/** Returns why the price from the keypad is invalid, or undefined if it is valid. `digits` contains digits only. */
export function priceProblem(digits: string): string | undefined {
  const price = Number(digits);
  if (!Number.isSafeInteger(price)) return "Harganya terlalu tinggi. Cek lagi angkanya ya.";
  return price % 5_000 === 0 ? undefined : "Pengajuan harga harus kelipatan Rp5.000.";
}

interface Saving {
  /** The saved product that the form has loaded; null if there is none. */
  readonly product: ProductModel | null;
  /** True if the server already has the product, saved by this form or an earlier one. */
  readonly isSaved: boolean;
  readonly saleType: SaleTypeEnum;
}

/** Returns the request fields that save the first step. A missing category, game or sales type is sent as "null". */
export function basicsFields(details: ConsignDetails, { product, isSaved, saleType }: Saving) {
  const { selectedSubCategory, selectedCategory, pokemonCardType } = details;
  const isOutright = product ? product.isOutright === 1 : saleType === "outright";
  return {
    name: details.productName,
    category_id: String((selectedSubCategory ?? selectedCategory)?.id ?? null),
    price: String(details.isUnsetPrice && !isSaved ? 0 : details.price),
    is_unset_price: yesNo(details.isUnsetPrice),
    weight: details.weight,
    weight_unit: "gram",
    stock: details.stock,
    length: details.length || "1",
    width: details.width || "1",
    height: details.height || "1",
    is_wood_packing: yesNo(details.isWoodPackage),
    is_insurance: yesNo(details.isInsurance),
    voucher_code: details.voucher?.code ?? "",
    is_outright: yesNo(isOutright),
    ...(pokemonCardType && { pokemon_card_type: pokemonCardType }),
    game_id: String(details.selectedGameId),
    sales_type_id: String(details.selectedSalesTypeId),
    ...identityFields(details),
  };
}

/** Returns the request fields that submit the product for review or save it as a draft. */
export function completingFields(details: ConsignDetails, isDraft: boolean): Record<string, string> {
  const { selectedSubCategory, selectedCondition, productDescription, warranty } = details;
  if (isGameProduct(selectedSubCategory))
    return {
      ...identityFields(details),
      description: productDescription,
      st_review: isDraft ? "draft" : "request",
    };
  return {
    ...(selectedCondition && { condition: String(selectedCondition.id) }),
    description: productDescription,
    is_warranty: warranty ? "active" : "inactive",
    warranty_date: warranty ?? "",
    is_draft: String(isDraft),
  };
}

/**
 * True for a game account: its seller has to prove that it is theirs. For any other category, the proof is not sent,
 * even if it was entered.
 */
export const asksForIdentity = ({ selectedSubCategory }: ConsignDetails) =>
  selectedSubCategory?.id === gameAccountSubCategoryId;

const identityFields = (details: ConsignDetails): Readonly<Record<string, string>> =>
  asksForIdentity(details) && details.email !== null ? { account_identity_email: details.email } : {};

const yesNo = (value: boolean) => (value ? "1" : "0");
