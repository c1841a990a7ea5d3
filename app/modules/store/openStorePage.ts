import { logError } from "@/core/log";
import { pushNamedRoute } from "@/core/navigator";
import { settings } from "@/core/settings";
import { logEvent } from "@/platform/analytics";
import type { ProductModel } from "../product/product.model";

const tabs = { products: 0, reviews: 2 };

/** The way to the store behind a product. The marketplace's own store has no page, nor has one that is gone. */
export function openStorePage(
  { store, isCertified }: Pick<ProductModel, "store" | "isCertified">,
  { tab = "products" }: { tab?: keyof typeof tabs } = {},
) {
  if (!store?.id || store.isVlStore === 1) return;
  logViewStoreEvent(store.id);
  pushNamedRoute("store-seller-detail", {
    storeId: store.id,
    initialTabIndex: tabs[tab],
    isCertified: isCertified === 1 || store.isCertified === 1,
  });
}

function logViewStoreEvent(storeId: number) {
  const event = { store_id: storeId, env: settings.environment };
  logEvent("view_store", event).catch((error) => logError("view_store", error));
}
