/*
 * Lists the products of one category by giving the shared product list a fixed categoryId.
 */
import { ProductListBloc } from "@/modules/productList/productList.bloc";
import { getFeedsProducts } from "@/modules/productList/productList.service";

export class HobbiesCategoriesBloc extends ProductListBloc {
  constructor(categoryId: number) {
    super(getFeedsProducts, { categoryId });
  }
}
