import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { FilterBloc, FilterEvent } from "../filter/filter.bloc";
import { BrandCategoryBloc, BrandCategoryEvent } from "./brandCategory.bloc";
import type { BrandCategoryModel } from "./category.model";

interface ChosenCategory {
  readonly id: number | null;
  readonly name: string | null;
}
let chosen: ChosenCategory = { id: null, name: null };

/** What the category page is opened with. After a reload nothing is chosen. */
export const chosenCategory = () => chosen;

/** The tap on a product category, wherever it stands. */
export function openCategoryProducts({ id, name }: ChosenCategory) {
  chosen = { id, name };
  pushNamedRoute("hobbies-category");
}

/** The tap on a brand. One without a list of products does nothing. */
export function openBrandProducts({ url, slug, wordingSale }: BrandCategoryModel) {
  if (!url) return;
  read(FilterBloc).add(FilterEvent.setIsFiltered({ isFiltered: false, isSorted: false }));
  read(BrandCategoryBloc).add(BrandCategoryEvent.setPath({ path: `/${url}`, title: wordingSale ?? slug ?? "" }));
  pushNamedRoute("brand-category");
}
