/*
 * Creates the bloc for the category id from the route and shows its list; the page name is passed
 * on to the filter sheet.
 */
import { usePageBloc } from "@/core/useBloc";
import { HobbiesCategoriesBloc } from "../hobbiesCategories.bloc";
import { FilteredProducts } from "./widget/FilteredProducts";

export default function HobbiesCategoryPage({ category_id, title }: { category_id: number; title: string }) {
  const bloc = usePageBloc(() => new HobbiesCategoriesBloc(category_id));
  return <FilteredProducts title={title} bloc={bloc} page="categories" />;
}
