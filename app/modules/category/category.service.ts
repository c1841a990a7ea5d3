import { apiGet, nullIfGone } from "@/core/api";
import { publicHeaders } from "@/core/headers";
import { BaseListModel } from "@/core/paging";
import { list, model } from "@/core/record";
import { CategoryProductModel, RecommendedProductCategoryModel, SubCategoryProductModel } from "./category.model";

export async function getProductCategories(signal: AbortSignal): Promise<readonly CategoryProductModel[]> {
  return (await apiGet("/ref_product_category", { signal })).data(ParentCategories).data;
}
const ParentCategories = BaseListModel(CategoryProductModel);

/** Loads the children of a category. If there are none, the server may answer with 404 or null. */
export async function getSubProductCategories(
  parentId: number,
  signal: AbortSignal,
): Promise<readonly SubCategoryProductModel[]> {
  const response = await nullIfGone(apiGet(`/ref_product_category/sub/${parentId}`, { signal }));
  return response?.data(ChildCategories)?.data ?? [];
}
const ChildCategories = model(BaseListModel(SubCategoryProductModel));

/** Returns all categories that contain products, or only those that the home page recommends. */
export async function getRecommendedCategories(
  signal: AbortSignal,
  { onHomePage = false } = {},
): Promise<readonly RecommendedProductCategoryModel[]> {
  const query = onHomePage ? { status: 1 } : undefined;
  const response = await apiGet("/ref_product_category/product/recommended", { headers: publicHeaders, query, signal });
  return response.data(list(RecommendedProductCategoryModel, { or: [] }));
}
