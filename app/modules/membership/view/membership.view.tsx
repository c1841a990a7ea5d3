/*
 * Draws the membership screen from the user held in the profile bloc. The page passes that user on
 * to `Tiers` once it is loaded, and `Tiers` keeps one index in local state. Swiping the carousel
 * sets this index, and the dots, the status card and the benefit heading follow it. The points
 * card depends on the user alone, so it stays the same while the tiers are swiped.
 */
import ForwardIcon from "icon:arrow-right";
import { useState } from "react";
import { pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import type { UserModel } from "@/modules/profile/profile.model";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { SideStatusCard } from "@/ui/content/SideStatusCard";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { Skeleton } from "@/ui/loading/Skeleton";
import { useRenewal } from "@/ui/loading/useRenewal";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { BannerCarousel } from "@/ui/pictures/BannerCarousel";
import { PageDots } from "@/ui/progress/PageDots";
import { tierIndexFromLevel, tiers, wordsOf } from "../membership.model";
import { MembershipTerms } from "./widget/MembershipTerms";
import { MembershipTierCard } from "./widget/MembershipTierCard";
import { MyPointsCard } from "./widget/Points";

/** Shows the tiers and their conditions, starting with the member's own tier. */
export default function MembershipPage() {
  const [user, bloc] = useBloc(ProfileBloc, (state) => state.user);
  // The pull gesture, the retry and the renewal share this function. It only adds an event: the
  // new data comes back through `state.user` above.
  const refresh = () => bloc.add(ProfileEvent.started());
  useRenewal(refresh, { about: "order" });
  return (
    <>
      <AppTopBar title="Membership" />
      <PullToRefresh onRefresh={refresh}>
        <LoadedView of={user} retry={refresh} skeleton={<Skeleton preset="cardList" count={2} cardHeight={190} />}>
          {(member) => member && <Tiers user={member} />}
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

/**
 * Mounted only when there is a user, so nothing below has to deal with null.
 */
function Tiers({ user }: { user: UserModel }) {
  // The function runs on the first render only. A later refresh of the profile therefore doesn't
  // pull the carousel away from the card being looked at, even if the level has changed.
  const [index, setIndex] = useState(() => tierIndexFromLevel(user.level));
  const tier = tiers[index] ?? tiers[0];
  // These words belong to the tier on display, which need not be the member's own. Without wording
  // the status card is left out, but the `aria-live` element around it stays: screen readers
  // announce a change reliably only in a region that was there before.
  const { wording } = wordsOf(tier, user);
  return (
    <div className="flex flex-col gap-12 pt-8 pb-24">
      <BannerCarousel
        pages={tiers.map(({ name }, place) => <MembershipTierCard key={name} tier={place} user={user} />)}
        height="auto"
        share={0.925}
        endless={false}
        page={index}
        onPageChange={setIndex}
        nextLabel="Membership berikutnya"
      />
      <PageDots count={tiers.length} current={index} />
      <div className="flex flex-col gap-16 px-16">
        <div aria-live="polite" className="contents text-[#0065c2]">
          {wording && (
            <SideStatusCard type="custom" backgroundColor="#edf6ff" sideColor="#0065c2">
              {wording}
            </SideStatusCard>
          )}
        </div>
        <MyPointsCard user={user} />
        <h2 className="font-semibold text-14">Benefit {tier.name} Membership</h2>
        <p className="flex flex-col items-center gap-12 rounded-8 bg-[#eaf1fb] p-20 font-medium text-14">
          <AssetImage path="image/membership-benefits.svg" height={72} />
          Segera hadir
        </p>
        <button
          type="button"
          onClick={() => void pushNamedRoute("how-top-point")}
          className="flex h-56 items-center justify-between rounded-8 bg-gradient-to-r from-brand-dark to-brand px-16 text-left text-white"
        >
          <span className="flex flex-col">
            <span className="font-semibold text-14">Gimana cara dapat poin?</span>
            <span className="text-10">Yuk cari tau disini.</span>
          </span>
          <ForwardIcon className="size-20" />
        </button>
        <MembershipTerms />
      </div>
    </div>
  );
}
