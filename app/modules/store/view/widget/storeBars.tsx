/*
 * Provides two top bars: one leads to the search within a given store, the other to the settings
 * of the seller's own store. Neither keeps state, and a tap pushes a named route.
 */
import SettingsIcon from "icon:gear-six";
import { pushNamedRoute } from "@/core/navigator";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { AppSearchBar } from "@/ui/bars/AppSearchBar";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { barTapArea } from "@/ui/buttons/tapArea";
import { storeTitle } from "../../storeTitle";

interface StoreSearchBarProps {
  storeId: number;
  store?: StoreDetailModel;
}

/** A search bar that opens the search in the products of this store. */
export function StoreSearchBar({ storeId, store }: StoreSearchBarProps) {
  // Undefined until there is a store. The hint is then empty, and the search page gets null as the
  // name.
  const name = store && storeTitle(store);
  return (
    <AppSearchBar
      showBack
      field={{
        value: "",
        hint: name ? `Cari di ${name}` : "",
        editable: false,
        // The bar works before the store is there: `store_id` is known from the start, while
        // `is_certified` is false until then.
        onPress: () =>
          pushNamedRoute("search", {
            is_certified: store?.isCertified === 1,
            store_id: storeId,
            store_name: name || null,
          }),
      }}
    />
  );
}

export const OwnStoreBar = () => (
  <AppTopBar
    title="Toko Saya"
    actions={
      <button
        type="button"
        aria-label="Pengaturan Toko"
        onClick={() => pushNamedRoute("seller-profile")}
        className={barTapArea}
      >
        <SettingsIcon className="size-20" />
      </button>
    }
  />
);
