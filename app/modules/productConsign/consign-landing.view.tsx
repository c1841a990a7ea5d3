import SettingsIcon from "icon:gear-six";
import StoreIcon from "icon:storefront";
import { type ComponentProps, type RefObject, useRef } from "react";
import { read } from "@/core/blocs";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { AppTopBar } from "@/ui/AppTopBar";
import { AssetImage } from "@/ui/AssetImage";
import { SectionBand } from "@/ui/DividerLine";
import { LoadedView } from "@/ui/LoadedView";
import { LockedFeatureBanner } from "@/ui/LockedFeatureBanner";
import { MenuRow } from "@/ui/MenuRow";
import { PullToRefresh } from "@/ui/PullToRefresh";
import { Skeleton } from "@/ui/Skeleton";
import { barTapArea } from "@/ui/tapArea";
import { useRenewal } from "@/ui/useRenewal";
import { useScrolledPast } from "@/ui/useScrolledPast";
import { AdminChatBloc, AdminChatEvent } from "../chat/adminChat.bloc";
import { NotificationBloc, NotificationEvent } from "../notification/notification.bloc";
import { ProfileBloc, ProfileEvent } from "../profile/profile.bloc";
import type { UserModel } from "../profile/profile.model";
import { isSeller, ownStoreOf } from "../store/ownStore";
import { registerAsSeller, showLockedFeature } from "../store/sellerAccess";
import { ProductReviewsBloc, ProductReviewsEvent } from "./productReviews.bloc";
import { SellerMenu } from "./view/widget/SellerMenu";

/** The tab "Consign": all that a seller does. Whoever has no store sees what he would get, and how to get it. */
export default function ConsignLandingPage() {
  const scroller = useRef<HTMLDivElement>(null);
  const [user, profile] = useBloc(ProfileBloc, (state) => state.user);
  const isLocked = user.status === "there" && !isSeller(user.value);
  const load = () => profile.add(ProfileEvent.started());
  const countAnew = () => {
    read(NotificationBloc).add(NotificationEvent.getNotificationCount());
    if (isLocked) return;
    read(ProductReviewsBloc).add(ProductReviewsEvent.started());
    read(AdminChatBloc).add(AdminChatEvent.started());
  };
  const refresh = () => {
    countAnew();
    return load();
  };
  useRenewal(countAnew, { about: "listing" });
  return (
    <>
      {isLocked ? (
        <LockedBar scrollRef={scroller} />
      ) : (
        <ConsignLandingAppBar onSettings={() => pushNamedRoute("seller-profile")} />
      )}
      <PullToRefresh scrollRef={scroller} onRefresh={refresh}>
        <LoadedView of={user} retry={load} skeleton={<Skeleton preset="noticePage" />}>
          {(member) => (
            <>
              {isLocked ? <LockedHead /> : <StoreRow user={member} />}
              <SellerMenu user={member} isLocked={isLocked} />
            </>
          )}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

function ConsignLandingAppBar({
  onSettings,
  ...bar
}: { onSettings: () => void } & Pick<ComponentProps<typeof AppTopBar>, "color" | "background">) {
  return (
    <AppTopBar
      title="Consign"
      showBack={false}
      {...bar}
      actions={
        <button type="button" aria-label="Pengaturan Toko" onClick={onSettings} className={barTapArea}>
          <SettingsIcon className="size-22" />
        </button>
      }
    />
  );
}

function LockedHead() {
  return (
    <div className="relative overflow-hidden pb-16 text-white">
      <AssetImage path="image/backdrop-wd.svg" className="absolute inset-0 size-full object-cover!" />
      <ConsignLandingAppBar onSettings={showLockedFeature} color="white" background="transparent" />
      <div className="relative px-16">
        <LockedFeatureBanner onRegister={registerAsSeller} />
      </div>
    </div>
  );
}

/** Takes over when the coloured one has scrolled away. */
function LockedBar({ scrollRef }: { scrollRef: RefObject<HTMLElement | null> }) {
  const isShown = useScrolledPast(scrollRef, 40);
  return (
    <div
      className={`absolute inset-x-0 top-0 z-20 shadow-card transition-all duration-300 ${isShown ? "" : "invisible opacity-0"}`}
    >
      <ConsignLandingAppBar onSettings={showLockedFeature} />
    </div>
  );
}

function StoreRow({ user }: { user: UserModel | null }) {
  const storeId = ownStoreOf(user)?.id;
  if (!storeId) return null;
  const open = () => void pushNamedRoute("store-seller-detail", { storeId, initialTabIndex: 0 });
  return (
    <>
      <div className="px-16">
        <MenuRow icon={StoreIcon} title="Lihat Toko" onPress={open} />
      </div>
      <SectionBand />
    </>
  );
}
