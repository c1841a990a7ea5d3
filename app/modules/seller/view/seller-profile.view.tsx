/*
 * Shows three menu rows that open the named routes for the store's address, couriers and opening
 * hours. It loads nothing and keeps no state, so the rows look the same whatever the store has
 * set.
 */
import ClockIcon from "icon:clock";
import PlaceIcon from "icon:map-pin";
import CourierIcon from "icon:truck";
import { pushNamedRoute } from "@/core/navigator";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { DividerLine } from "@/ui/content/DividerLine";
import { MenuRow } from "@/ui/content/MenuRow";

/** The menu with the settings of the store. */
export default function StoreSettingPage() {
  // Only the inner block scrolls, so the bar stays in place. Its bottom padding comes from
  // `--safe-bottom`, which leaves room below the last row.
  return (
    <>
      <AppTopBar title="Pengaturan Toko" />
      <div className="min-h-0 flex-1 overflow-y-auto px-16 *:first:-mt-4 pb-(--safe-bottom)">
        <MenuRow
          icon={PlaceIcon}
          title="Lokasi Toko"
          subtitle="Tentukan Pin Lokasi Toko"
          onPress={() => pushNamedRoute("store-address-info")}
        />
        <DividerLine />
        <MenuRow
          icon={CourierIcon}
          title="Pengiriman"
          subtitle="Pilih Kurir Pengiriman Toko"
          onPress={() => pushNamedRoute("store-courier-info")}
        />
        <DividerLine />
        <MenuRow
          icon={ClockIcon}
          title="Jam Operasional"
          subtitle="Informasi Jam Buka dan Jam Tutup Toko"
          onPress={() => pushNamedRoute("store-operational-hours")}
        />
        <DividerLine />
      </div>
    </>
  );
}
