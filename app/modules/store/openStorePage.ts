import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { type Page, pageData } from "@/core/page";
import { settings } from "@/core/settings";
import type { ProductModel } from "@/modules/product/product.model";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { logEvent } from "@/platform/analytics";

const tabs = { products: 0, reviews: 2 };
const known = pageData<StoreDetailModel>();

/**
 * Opens the page of a store, or its reviews. Does nothing if there is no store, or if the store is the marketplace's
 * own, which has no page.
 */
export function openStorePage(
  { store, ...product }: Pick<ProductModel, "store" | "isCertified">,
  { tab = "products" }: { tab?: keyof typeof tabs } = {},
) {
  if (!store?.id || store.isVlStore === 1) return;
  logViewStoreEvent(store.id);
  const isCertified = product.isCertified === 1 || store.isCertified === 1;
  // the reviews of certified stores have their own page
  if (isCertified && tab === "reviews") return void pushNamedRoute("rating-store-view", { store_id: store.id });
  const { entry } = pushNamedRoute("store-seller-detail", {
    storeId: store.id,
    initialTabIndex: tabs[tab],
    isCertified,
  });
  known.to(entry, store);
}

/** Returns the store that was passed to `openStorePage`, to be shown at once; undefined after a link or a reload. */
export const knownStoreOf = (page: Page): StoreDetailModel | undefined => known.at(page);

function logViewStoreEvent(storeId: number) {
  const event = { store_id: storeId, env: settings.environment };
  logEvent("view_store", event).catch((error) => logError("view_store", error));
}
