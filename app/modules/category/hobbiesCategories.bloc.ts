import { getFeedsProducts } from "../productList/feed.service";
import { ProductListBloc } from "../productList/productList.bloc";

export class HobbiesCategoriesBloc extends ProductListBloc {
  constructor(categoryId: number) {
    super(getFeedsProducts, { categoryId });
  }
}
