import type { FeedFilter } from "../filter/feedQuery";
import { getFeedsProducts } from "../productList/feed.service";
import { ProductListBloc } from "../productList/productList.bloc";

/** The products on sale in some cities. The order that the user chooses also applies to the next location. */
export class LocationProductsBloc extends ProductListBloc {
  constructor(cityIds: readonly number[]) {
    super(getFeedsProducts, { cityIds }, { filter: lastOrder });
    this.listen((_, { products }) => {
      lastOrder = products.query?.filter ?? lastOrder;
    });
  }
}
let lastOrder: FeedFilter = "newest";
