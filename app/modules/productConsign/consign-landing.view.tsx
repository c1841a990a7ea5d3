/*
 * Renders the seller tab around the user from ProfileBloc. The loaded user decides between two
 * variants: without a store, a banner for registering replaces the account header and its sale
 * shortcuts, and SellerMenu is told that it is locked. Pulling down and useRenewal share one
 * renewal, which reloads the badge counts and the profile and, unless the page is locked, also the
 * store, the reviews and the admin chat. The scroll position and the profile's load status
 * together choose the look of the top bar.
 */
import { useEffect, useRef } from "react";
import { read } from "@/core/blocs";
import { isLoading } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { AdminChatBloc, AdminChatEvent } from "@/modules/chat/adminChat.bloc";
import { refreshBadgeCounts } from "@/modules/notification/notification.bloc";
import { SaleStatusShortcuts } from "@/modules/notification/StatusShortcuts";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import {
  AccountHeader,
  AccountHeaderGround,
  AccountTopBar,
  WaitingAccountHeader,
} from "@/modules/profilePages/AccountHeader";
import { isSeller } from "@/modules/store/ownStore";
import { SellerBloc, SellerEvent } from "@/modules/store/seller.bloc";
import { registerAsSeller, showLockedFeature } from "@/modules/store/sellerAccess";
import { useScrolledPast } from "@/ui/bars/useScrolledPast";
import { LockedFeatureBanner } from "@/ui/content/LockedFeatureBanner";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { ProductReviewsBloc, ProductReviewsEvent } from "./productReviews.bloc";
import { SellerMenu } from "./view/widget/SellerMenu";

/** The tab "Consign", for sellers. For users without a store, most of it is locked, and they can register. */
export default function ConsignLandingPage() {
  const scroller = useRef<HTMLDivElement>(null);
  const isScrolled = useScrolledPast(scroller, 0);
  const [user, profile] = useBloc(ProfileBloc, (state) => state.user);
  // Only a loaded user who isn't a seller counts as locked. While the profile is waiting or has
  // failed this is false, so renew then also reloads the seller's data.
  const isLocked = user.status === "there" && !isSeller(user.value);
  const load = () => profile.add(ProfileEvent.started());
  // Passes on only the result of the profile's reload to PullToRefresh. The other reloads are
  // started without looking at their results.
  const renew = () => {
    refreshBadgeCounts();
    if (!isLocked) {
      read(SellerBloc).add(SellerEvent.getStoreSeller());
      read(ProductReviewsBloc).add(ProductReviewsEvent.started());
      read(AdminChatBloc).add(AdminChatEvent.started());
    }
    return load();
  };
  useRenewal(renew, { about: "anything" });
  // Skips the reload if the profile is loading at that moment, because fresh data is then on its
  // way. The effect depends on the bloc and not on the user: otherwise each finished reload would
  // change the user and start the next one.
  useEffect(() => {
    // the profile that was loaded when the app started may be outdated
    if (!isLoading(profile.state.user)) profile.add(ProfileEvent.started());
  }, [profile]);
  // A failed load switches the dark variant off even at the very top of the page.
  const isOnDark = !isScrolled && user.status !== "failed";
  return (
    <>
      <AccountTopBar
        title="Consign"
        showBack={false}
        isOnDark={isOnDark}
        isScrolled={isScrolled}
        settings={{
          label: "Pengaturan Toko",
          onPress: () => (isLocked ? showLockedFeature() : pushNamedRoute("seller-profile")),
        }}
      />
      <PullToRefresh scrollRef={scroller} onRefresh={renew}>
        <LoadedView of={user} retry={load} skeleton={<WaitingConsignLanding />}>
          {(member) => (
            <>
              {isLocked || !member ? (
                <AccountHeaderGround>
                  <div className="px-16">
                    <LockedFeatureBanner onRegister={registerAsSeller} />
                  </div>
                </AccountHeaderGround>
              ) : (
                <AccountHeader user={member} isConsignLanding isScrolled={isScrolled}>
                  <SaleStatusShortcuts title="Status Penjualan" titleOnDark />
                </AccountHeader>
              )}
              <SellerMenu user={member} isLocked={isLocked} />
            </>
          )}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

const WaitingConsignLanding = () => (
  <>
    <WaitingAccountHeader />
    <Skeleton preset="noticePage" />
  </>
);
