import { type ApiResponse, apiDelete, apiGet, apiPost, apiPut } from "@/core/api";
import { parseDateOrNow } from "@/core/clock";
import { authorizedHeaders } from "@/core/headers";
import { BaseListModel } from "@/core/paging";
import { int, list, record } from "@/core/record";
import type { PickedFile } from "@/platform/files";
import type { ConditionModel } from "../filter/filter.model";
import { getConditionList } from "../filter/filter.service";
import type { ProductModel } from "../product/product.model";
import { getProductByStatus } from "../productConsign/productConsign.service";
import {
  CategoryModel,
  DetailCategoryModel,
  FeeModel,
  GameIdsModel,
  PriceForecastModel,
  SalesTypeIdsModel,
  SubCategoryModel,
} from "./consign.model";

/** What the seller's form offers. */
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

/** Accounts are sold for other games, and in other ways, than items. */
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

interface ProductToSave {
  readonly fields: Record<string, string>;
  /** None before it has been saved for the first time. */
  readonly productId: number | null;
  readonly isGameProduct: boolean;
  /** Proves whose game account it is. */
  readonly identityPhoto: PickedFile | null;
}

/** Creates the product, or changes it. Gives its id. */
export async function saveProduct({ fields, productId, ...about }: ProductToSave): Promise<number> {
  if (about.isGameProduct) return saveAccountItem({ fields, productId, ...about });
  if (productId === null) return idIn(await apiPost("/product", { ...change, fields }));
  return idIn(await apiPut(`/product/${productId}`, { ...change, fields, isRepeatable: true }));
}

export async function saveAccountItem({
  fields,
  productId,
  identityPhoto,
}: Omit<ProductToSave, "isGameProduct">): Promise<number> {
  const path = productId === null ? "/product/account-item" : `/product/account-item/${productId}`;
  const files = identityPhoto ? [{ fieldName: "account_identity_image", files: [identityPhoto] }] : [];
  // a product is handed in once
  const isRepeatable = productId !== null && fields.st_review !== "request";
  return idIn(await apiPost(path, { ...change, fields, files, isRepeatable }));
}

/** The newest draft of this name that was created since then. The phone's clock may be a minute ahead. */
export async function findDraft(productName: string, since: Date): Promise<number | null> {
  const { items } = await getProductByStatus("draft", 1);
  const isNew = ({ createdAt }: ProductModel) => parseDateOrNow(createdAt).getTime() > since.getTime() - 60_000;
  // keyboards leave a blank behind the last word, which the server may drop
  const isNamed = ({ name }: ProductModel) => name?.trim() === productName.trim();
  return items.find((draft) => isNamed(draft) && isNew(draft))?.id ?? null;
}

/** Completes a product that is no game's, for the staff or as a draft. */
export async function submitForReview(productId: number, fields: Record<string, string>): Promise<void> {
  (await apiPost(`/product/review/${productId}`, { ...change, fields })).confirmUnlessRefused();
}

export async function uploadImage(productId: number, photo: PickedFile): Promise<void> {
  const files = [{ fieldName: "multifile[]", files: [photo] }];
  (await apiPost(`/product/upload/${productId}`, { headers: authorizedHeaders, files })).confirmUnlessRefused();
}

export async function deleteImage(imageId: string): Promise<void> {
  (await apiDelete(`/image/${imageId}`, { headers: authorizedHeaders, asSnackBar: true })).confirm();
}

const ask = (path: string, signal?: AbortSignal, query?: Readonly<Record<string, string | number>>) =>
  apiGet(path, { query, headers: authorizedHeaders, signal });

const change = { headers: authorizedHeaders, handleError: true };

/** The server confirms with the product's id. */
const idIn = (answer: ApiResponse): number => answer.data(Saved).id;
const Saved = record("Saved", { id: int({ required: true }) });
