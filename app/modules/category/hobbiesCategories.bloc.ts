import { getFeedsProducts } from "../feed/feed.service";
import { ProductListBloc } from "../feed/productList.bloc";

export class HobbiesCategoriesBloc extends ProductListBloc {
  constructor(categoryId: number) {
    super(getFeedsProducts, { categoryId });
  }
}
