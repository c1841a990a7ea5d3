/*
 * Creates the bloc for the brand's path and shows its list; the page name is passed on to the
 * filter sheet.
 */
import { usePageBloc } from "@/core/useBloc";
import { BrandCategoryBloc } from "../brandCategory.bloc";
import { FilteredProducts } from "./widget/FilteredProducts";

export default function BrandCategoryPage({ path, title }: { path: string; title: string }) {
  const bloc = usePageBloc(() => new BrandCategoryBloc(path));
  return <FilteredProducts title={title} bloc={bloc} page="brandCategories" />;
}
