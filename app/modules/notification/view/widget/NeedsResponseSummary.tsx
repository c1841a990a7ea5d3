/*
 * Draws four tiles with counts and links each to the place where the member can act. The counts
 * come from `NotificationBloc`, and `useRetry` gets the means to ask for them again. The profile
 * matters for one tile only, whose target depends on whether the member has a store.
 */
import DiscussionIcon from "icon:chats-circle";
import ClockIcon from "icon:clock";
import ProductIcon from "icon:package";
import ComplaintIcon from "icon:warning-circle";
import { valueIn } from "@/core/loaded";
import { goToNamedRoute, pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { useRetry } from "@/core/useRetry";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { openPurchaseList } from "@/modules/transaction/openOrderLists";
import { CountTile } from "@/ui/content/CountTile";
import { SectionHeader } from "@/ui/content/SectionHeader";
import { NotificationBloc, NotificationEvent } from "../../notification.bloc";

/**
 * The number of discussions, complaints, products and payments that need the member's attention, with links to them.
 */
export function NeedsResponseSummary() {
  // Selects the `Loaded` value as a whole, because `useRetry` takes it in that form. The tiles
  // need the counts inside it, which `valueIn` takes out.
  const [notifications, bloc] = useBloc(NotificationBloc, (state) => state.notifications);
  const counts = valueIn(notifications);
  useRetry(notifications, () => bloc.add(NotificationEvent.getNotificationCount()));
  const [user] = useBloc(ProfileBloc, (state) => valueIn(state.user));

  // `user?.store` is also falsy while there is no profile, so a tap at that time leads to the
  // consign tab, even for a member who has a store.
  function openProductStatus() {
    if (user?.store) pushNamedRoute("status-product");
    else {
      // The page with the tabs must come to the front first. `switchTab` alone would leave the
      // member on the current page.
      goToNamedRoute("navigation");
      switchTab(tabIndex("consign"));
    }
  }
  return (
    <section className="flex flex-col gap-12 px-16">
      <SectionHeader title="Perlu Ditanggapi" />
      <div className="grid grid-cols-2 gap-8">
        <CountTile
          icon={DiscussionIcon}
          label="Diskusi"
          count={counts?.diskusiProduk}
          onPress={() => pushNamedRoute("center-discussion")}
        />
        <CountTile
          icon={ComplaintIcon}
          label="Komplain"
          count={counts?.pusatKomplain}
          onPress={() => pushNamedRoute("center-complaint")}
        />
        <CountTile icon={ProductIcon} label="Status Produk" count={counts?.statusProduk} onPress={openProductStatus} />
        <CountTile
          icon={ClockIcon}
          label="Menunggu Pembayaran"
          count={counts?.menungguPembayaran}
          onPress={() => openPurchaseList("waitPayment")}
        />
      </div>
    </section>
  );
}
