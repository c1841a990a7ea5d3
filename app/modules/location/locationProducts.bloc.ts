import type { FeedFilter } from "@/modules/filter/productQuery";
import { ProductListBloc } from "@/modules/productList/productList.bloc";
import { getFeedsProducts } from "@/modules/productList/productList.service";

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
