import { pushNamedRoute } from "@/core/navigator";
import { type Page, pageData } from "@/core/page";
import type { StoreShowcaseModel } from "../showcase.model";
import type { StoreFrontBloc } from "../storeFront.bloc";

const known = pageData<StoreShowcaseModel>();

/** Opens the page with the products of a showcase. */
export function openShowcase({ storeId, state: { isCertified } }: StoreFrontBloc, showcase: StoreShowcaseModel) {
  if (showcase.id === null) return;
  const parameters = { storeId, storefrontId: showcase.id, isCertified };
  known.to(pushNamedRoute("store-front-seller-detail-product-list", parameters).entry, showcase);
}

/** Returns the showcase that was passed to `openShowcase`, to be shown at once; undefined after a link or a reload. */
export const knownShowcaseOf = (page: Page): StoreShowcaseModel | undefined => known.at(page);
