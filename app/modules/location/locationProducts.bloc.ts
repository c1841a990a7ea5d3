import type { FeedFilter } from "@/modules/filter/feedQuery";
import { getFeedsProducts } from "@/modules/productList/feed.service";
import { ProductListBloc } from "@/modules/productList/productList.bloc";

/** The products on sale in some cities. The sort order that the user chooses also applies to the next location. */
export class LocationProductsBloc extends ProductListBloc {
  constructor(cityIds: readonly number[]) {
    super(getFeedsProducts, { cityIds }, { filter: lastOrder });
    this.listen((_, { products }) => {
      lastOrder = products.query?.filter ?? lastOrder;
    });
  }
}
let lastOrder: FeedFilter = "newest";
