import { type ComponentType, Suspense, useEffect, useMemo, useRef, useState } from "react";
import { nowDateTime } from "@/core/clock";
import { lazyScreen } from "@/core/lazyScreen";
import { valueIn } from "@/core/loaded";
import { nameAnew } from "@/core/navigator";
import { PageContext, useBack, usePage, useTabOfPage } from "@/core/page";
import { useBloc, useBlocListener } from "@/core/useBloc";
import { useRetry } from "@/core/useRetry";
import ExploreScreen from "@/modules/explore/explore.view";
import { remindOfOrder } from "@/modules/payment/orderOnItsWay";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { showSnackBar } from "@/ui/snackBar";
import { UnseenButton } from "@/ui/UnseenButton";
import { BottomNavigationBloc, BottomNavigationEvent, switchTab } from "./navigation.bloc";
import { showKycNotice } from "./view/widget/KycNotice";
import { MainTabBar, tabNames } from "./view/widget/MainTabBar";
import { showRateAppSheet } from "./view/widget/RateAppSheet";
import { WhatsNewPanel } from "./view/widget/WhatsNewPanel";

const FeedsView = lazyScreen(() => import("@/modules/feed/feeds.view"));
const ConsignLandingPage = lazyScreen(() => import("@/modules/productConsign/consign-landing.view"));
const LeaderboardPage = lazyScreen(() => import("@/modules/leaderboard/leaderboard.view"));
const TransactionsTabPage = lazyScreen(() => import("@/modules/transaction/transactions.view"));

/** The pages behind the tabs, in the tabs' order. Home comes with the main screen, the others when first shown. */
const tabs: readonly ComponentType[] = [
  ExploreScreen,
  FeedsView,
  ConsignLandingPage,
  LeaderboardPage,
  TransactionsTabPage,
];

/** The main screen: five tabs, and the prompts that concern the whole app. */
export default function NavigationView() {
  const [{ pageIndex, whatsNew }, bloc] = useBloc(BottomNavigationBloc);
  const news = valueIn(whatsNew);
  useRetry(whatsNew, () => bloc.add(BottomNavigationEvent.getWhatsNew()));
  const [, profile] = useBloc(ProfileBloc, () => null);
  // a new session brings a new profile, and with it other prompts
  useEffect(() => void (profile && bloc.add(BottomNavigationEvent.started())), [bloc, profile]);
  const page = usePage();
  useEffect(() => void (profile && remindOfOrder(page)), [profile, page]);
  useEffect(() => nameAnew(page, tabNames[pageIndex] ?? ""), [page, pageIndex]);
  useLeavingTwice();
  useBlocListener(BottomNavigationBloc, (previous, next) => {
    if (next.isShowRated && !previous.isShowRated) showRateAppSheet();
    if (next.isShowKyc && !previous.isShowKyc) showKycNotice();
  });
  return (
    <>
      <SkipToMenu />
      <div className="relative min-h-0 flex-1">
        {tabs.map((Tab, index) => (
          <KeptTab key={index} isShown={index === pageIndex} Tab={Tab} />
        ))}
      </div>
      <MainTabBar />
      {news?.show && <WhatsNewPanel news={news} />}
    </>
  );
}

/** Who goes through the page by keyboard need not pass all of a tab to get to the next one. */
const SkipToMenu = () => (
  <UnseenButton
    label="Lompat ke menu"
    onPress={() => document.querySelector<HTMLElement>("#menu [aria-current]")?.focus()}
    place="top-[calc(var(--safe-top)+8px)] left-16"
  />
);

/** Built when first shown, and kept with its state and its place from then on. */
function KeptTab({ isShown, Tab }: { isShown: boolean; Tab: ComponentType }) {
  const tab = useTabOfPage(isShown);
  // a tab is not drawn again because another is chosen
  const content = useMemo(() => <Tab />, [Tab]);
  const [wasShown, setWasShown] = useState(isShown);
  if (isShown && !wasShown) setWasShown(true);
  if (!wasShown) return null;
  return (
    <PageContext value={tab}>
      <div className={`absolute inset-0 flex flex-col ${isShown ? "" : "out-of-sight"}`}>
        <Suspense>{content}</Suspense>
      </div>
    </PageContext>
  );
}

const secondPressWithin = 2000;

/** "Back" returns to Home first, and leaves the app only when pressed twice. */
function useLeavingTwice() {
  const page = usePage();
  const [{ lastPageIndex }] = useBloc(BottomNavigationBloc);
  const lastBackPress = useRef(Number.NEGATIVE_INFINITY);
  useBack(() => {
    if (!page.isOnTop) return false;
    if (lastPageIndex !== 0) {
      switchTab(0);
      return true;
    }
    const now = nowDateTime().getTime();
    if (now - lastBackPress.current <= secondPressWithin) return false;
    lastBackPress.current = now;
    showSnackBar("Tekan sekali lagi untuk keluar.");
    return true;
  });
}
