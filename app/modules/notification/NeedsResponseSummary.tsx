/*
 * Shows four tiles for matters that await the member, in a section with its own padding. It takes
 * its state from two blocs and sends them no events. Three tiles open a fixed route, while the
 * product tile chooses its target when it is tapped.
 */
import DiscussionIcon from "icon:chats-circle";
import ClockIcon from "icon:clock";
import ProductIcon from "icon:package";
import ComplaintIcon from "icon:warning-circle";
import { goToNamedRoute, pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { CountTile } from "@/ui/CountTile";
import { SectionHeader } from "@/ui/SectionHeader";
import { NotificationBloc } from "./notification.bloc";

/** How much waits for the member, with the ways to it. */
export function NeedsResponseSummary() {
  const [counts] = useBloc(NotificationBloc, (state) => state.notifications);
  const [user] = useBloc(ProfileBloc, (state) => state.user);

  // The order of the checks matters: a guest is sent to sign in before the store is looked at.
  // After that, a member with a store gets the product status page, and a falsy `user?.store`,
  // which includes an absent user, leads to the consign tab.
  function openProductStatus() {
    if (!session.isLoggedIn) pushNamedRoute("auth");
    else if (user?.store) pushNamedRoute("status-product");
    else {
      // The tabs belong to the `navigation` page, so that page is opened before the tab is chosen.
      goToNamedRoute("navigation");
      switchTab(tabIndex("consign"));
    }
  }
  return (
    <section className="flex flex-col gap-12 p-16">
      <SectionHeader title="Perlu Ditanggapi" />
      <div className="grid grid-cols-2 gap-8">
        <CountTile
          icon={DiscussionIcon}
          label="Diskusi"
          count={counts?.diskusiProduk ?? 0}
          onPress={() => pushNamedRoute("center-discussion")}
        />
        <CountTile
          icon={ComplaintIcon}
          label="Komplain"
          count={counts?.pusatKomplain ?? 0}
          onPress={() => pushNamedRoute("center-complaint")}
        />
        <CountTile
          icon={ProductIcon}
          label="Status Produk"
          count={counts?.statusProduk ?? 0}
          onPress={openProductStatus}
        />
        <CountTile
          icon={ClockIcon}
          label="Menunggu Pembayaran"
          count={counts?.menungguPembayaran ?? 0}
          onPress={() => pushNamedRoute("purchase-transaction")}
        />
      </div>
    </section>
  );
}
