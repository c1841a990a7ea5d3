import { getFeedsProducts } from "@/modules/productList/feed.service";
import { ProductListBloc } from "@/modules/productList/productList.bloc";

export class HobbiesCategoriesBloc extends ProductListBloc {
  constructor(categoryId: number) {
    super(getFeedsProducts, { categoryId });
  }
}
