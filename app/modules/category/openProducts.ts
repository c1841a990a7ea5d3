import { pushNamedRoute } from "@/core/navigator";
import type { BrandCategoryModel } from "./category.model";

export function openCategoryProducts({ id, name }: { readonly id: number | null; readonly name: string | null }) {
  if (id !== null) pushNamedRoute("hobbies-category", { category_id: id, title: name ?? "" });
}

/** Opens the products of a brand. Does nothing if the brand has no list of products. */
export function openBrandProducts({ url, slug, wordingSale }: BrandCategoryModel) {
  if (url) pushNamedRoute("brand-category", { path: `/${url}`, title: wordingSale || slug || "" });
}
