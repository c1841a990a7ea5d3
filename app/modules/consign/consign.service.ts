import { type ApiResponse, apiDelete, apiGet, apiPost, apiPut, resolveOutcome } from "@/core/api";
import { createdIn } from "@/core/created";
import { BaseListModel } from "@/core/paging";
import { int, list, record } from "@/core/record";
import type { ConditionModel } from "@/modules/filter/filter.model";
import { getConditionList } from "@/modules/filter/filter.service";
import type { PickedFile } from "@/platform/files";
import {
  CategoryModel,
  DetailCategoryModel,
  FeeModel,
  GameIdsModel,
  PriceForecastModel,
  SalesTypeIdsModel,
  SubCategoryModel,
} from "./consign.model";
import { getProductByStatus, getProductDetail } from "./sellerProduct.service";

/** The conditions and categories that the form offers. */
export interface ConsignReferences {
  readonly conditions: readonly ConditionModel[];
  readonly categories: readonly CategoryModel[];
}
export async function getReferences(signal: AbortSignal): Promise<ConsignReferences> {
  const [conditions, categories] = await Promise.all([getConditionList(signal), getCategories(signal)]);
  return { conditions, categories };
}

async function getCategories(signal: AbortSignal): Promise<readonly CategoryModel[]> {
  return (await ask("/ref_product_category", signal)).data(Categories).data;
}
const Categories = BaseListModel(CategoryModel);

export async function getSubCategories(categoryId: number, signal: AbortSignal): Promise<readonly SubCategoryModel[]> {
  return (await ask(`/ref_product_category/sub/${categoryId}`, signal)).data(SubCategories).data;
}
const SubCategories = BaseListModel(SubCategoryModel);

export async function getCategoryDetail(categoryId: number, signal: AbortSignal): Promise<DetailCategoryModel> {
  return (await ask(`/ref_product_category/${categoryId}`, signal)).data(DetailCategoryModel);
}

export async function getRangeFee(signal: AbortSignal): Promise<readonly FeeModel[]> {
  return (await ask("/ref_range_fee", signal)).data(list(FeeModel, { required: true }));
}

/** Game accounts and game items can have different games and sales types to choose from. */
type GameGoods = "account" | "item";

export async function getGames(type: GameGoods, signal: AbortSignal): Promise<readonly GameIdsModel[]> {
  return (await ask("/ref-game", signal, { paginate: -1, type })).data(Games).data;
}
const Games = BaseListModel(GameIdsModel);

export async function getSalesTypes(
  gameId: number,
  type: GameGoods,
  signal: AbortSignal,
): Promise<readonly SalesTypeIdsModel[]> {
  return (await ask("/ref-sales-type", signal, { game_id: gameId, paginate: -1, type })).data(SalesTypes).data;
}
const SalesTypes = BaseListModel(SalesTypeIdsModel);

export async function getEstimatedPrice(productName: string, signal: AbortSignal): Promise<PriceForecastModel> {
  return (await ask("/product/forecast/price", signal, { search: productName })).data(PriceForecastModel);
}

export interface ProductToSave {
  readonly fields: { readonly name: string } & Readonly<Record<string, string>>;
  readonly isGameProduct: boolean;
  /** Proves that the game account belongs to the seller. */
  readonly identityPhoto: PickedFile | null;
}

/** Updates the product, or creates it if `productId` is null. Returns the product's id. */
export async function saveProduct(product: ProductToSave, productId: number | null): Promise<number> {
  const { fields, isGameProduct } = product;
  if (isGameProduct) return saveAccountItem(product, productId);
  if (productId === null) return idIn(await apiPost("/product", { ...change, fields }));
  return idIn(await apiPut(`/product/${productId}`, { ...change, fields, isRepeatable: true }));
}

type AccountItem = Pick<ProductToSave, "identityPhoto"> & { readonly fields: Readonly<Record<string, string>> };

export async function saveAccountItem({ fields, identityPhoto }: AccountItem, productId: number | null) {
  const path = productId === null ? "/product/account-item" : `/product/account-item/${productId}`;
  const files = identityPhoto ? [{ fieldName: "account_identity_image", files: [identityPhoto] }] : [];
  // a product must not be created or submitted for review twice
  const isRepeatable = productId !== null && fields.st_review !== "request";
  return idIn(await apiPost(path, { ...change, fields, files, isRepeatable }));
}

export async function getDraftIds(signal: AbortSignal): Promise<readonly number[]> {
  return (await getProductByStatus("draft", 1, signal)).items.map(({ id }) => id);
}

/** Returns the id of the draft with this name that did not exist before; undefined if there is none. */
export async function findNewDraft(name: string, before: readonly number[], signal: AbortSignal) {
  const { items } = await getProductByStatus("draft", 1, signal);
  // keyboards add a space after the last word, and the server may remove that space
  return items.find((draft) => draft.name?.trim() === name.trim() && !before.includes(draft.id))?.id;
}

/** Submits a product for review, or saves it as a draft. For game accounts and game items, use `saveAccountItem`. */
export async function submitForReview(productId: number, fields: Readonly<Record<string, string>>): Promise<void> {
  // saving a draft twice does no harm
  const isRepeatable = fields.is_draft === "true";
  (await apiPost(`/product/review/${productId}`, { ...change, fields, isRepeatable })).confirmUnlessRefused();
}

export async function uploadImage(productId: number, photo: PickedFile): Promise<void> {
  const files = [{ fieldName: "multifile[]", files: [photo] }];
  (await apiPost(`/product/upload/${productId}`, { files })).confirmUnlessRefused();
}

export async function deleteImage(imageId: string, productId: number): Promise<void> {
  const request = apiDelete(`/image/${imageId}`, { asSnackBar: true });
  await resolveOutcome(
    request.then((response) => response.confirm()),
    async () => {
      const { images } = await getProductDetail(productId);
      return images?.some(({ id }) => String(id) === imageId) ? undefined : "";
    },
  );
}

const ask = (path: string, signal?: AbortSignal, query?: Readonly<Record<string, string | number>>) =>
  apiGet(path, { query, signal });

const change = { handleError: true };

/** Returns the product's id, with which the server confirms that the product is saved. */
const idIn = (response: ApiResponse): number => createdIn(response, Saved).id;
const Saved = record("Saved", { id: int({ required: true }) });
