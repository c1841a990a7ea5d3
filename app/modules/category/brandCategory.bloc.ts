import { wholeNumber } from "@/core/record";
import { ProductListBloc } from "@/modules/productList/productList.bloc";
import { getBrandCategoryProducts } from "./brandCategory.service";

/**
 * The products of one brand. The search words and the category in the path always apply. The minimum price and the sort
 * order in the path apply until the buyer changes the filters.
 */
export class BrandCategoryBloc extends ProductListBloc {
  constructor(path: string) {
    const [, query = path] = path.split("?");
    const given = new URLSearchParams(query);
    super(
      (page, request, signal) => getBrandCategoryProducts(path, page, request, signal),
      { words: given.get("search"), categoryId: wholeNumber(given.get("category_id")), sort: "newest" },
      { minPrice: Number(given.get("min")) || 0, sort: given.get("sort_price") ?? "newest" },
    );
  }
}
