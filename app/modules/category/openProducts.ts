import { pushNamedRoute } from "@/core/navigator";
import type { BrandCategoryModel } from "./category.model";

/** The tap on a product category, wherever it stands. */
export function openCategoryProducts({ id, name }: { readonly id: number | null; readonly name: string | null }) {
  if (id !== null) pushNamedRoute("hobbies-category", { category_id: id, title: name ?? "" });
}

/** The tap on a brand. One without a list of products does nothing. */
export function openBrandProducts({ url, slug, wordingSale }: BrandCategoryModel) {
  if (url) pushNamedRoute("brand-category", { path: `/${url}`, title: wordingSale || slug || "" });
}
