import { ProductListBloc } from "@/modules/productList/productList.bloc";
import type { CollectionSectionEnum } from "./collections";
import { getHomeProductPage } from "./explore.service";

/** All products of a collection, in the server's order. */
export class CollectionBloc extends ProductListBloc {
  constructor(collection: CollectionSectionEnum) {
    super((page, _, signal) => getHomeProductPage(page, collection, signal), {});
  }
}
