import { ProductListBloc } from "../feed/productList.bloc";
import type { CollectionSectionEnum } from "./collections";
import { getHomeProductPage } from "./explore.service";

/** The whole of a collection, in the order that the marketplace gives it. */
export class CollectionBloc extends ProductListBloc {
  constructor(collection: CollectionSectionEnum) {
    super((page, _, signal) => getHomeProductPage(page, collection, signal), {});
  }
}
