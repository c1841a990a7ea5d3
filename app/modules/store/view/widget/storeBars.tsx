import SettingsIcon from "icon:gear-six";
import { pushNamedRoute } from "@/core/navigator";
import { AppSearchBar } from "@/ui/AppSearchBar";
import { AppTopBar } from "@/ui/AppTopBar";
import { takeFirstWords } from "@/ui/format/texts";
import { barTapArea } from "@/ui/tapArea";
import type { StoreDetailModel } from "../../store.model";
import { storeTitle } from "../../storeTitle";

interface StoreSearchBarProps {
  storeId: number;
  store?: StoreDetailModel;
  /** Searches in the feed of certified stores, which knows the products of any other one, too. */
  isCertified?: boolean;
}

/** The way into a search through this store alone. */
export function StoreSearchBar({ storeId, store, isCertified }: StoreSearchBarProps) {
  const shortName = takeFirstWords(store?.name ?? "", 1);
  const name = isCertified && store ? storeTitle(store) : shortName;
  return (
    <AppSearchBar
      showBack
      field={{
        value: "",
        hint: name ? `Cari di ${name}` : "",
        editable: false,
        onPress: () =>
          pushNamedRoute("search", { is_certified: isCertified, store_id: storeId, store_name: shortName || null }),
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
