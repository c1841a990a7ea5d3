import { type ComponentType, Suspense, useEffect, useMemo, useRef, useState } from "react";
import { nowDateTime } from "@/core/clock";
import { lazyScreen } from "@/core/lazyScreen";
import { valueIn } from "@/core/loaded";
import { setPageTitle } from "@/core/navigator";
import { PageContext, useBack, usePage, useTabOfPage } from "@/core/page";
import { useBloc, useBlocListener } from "@/core/useBloc";
import { useRetry } from "@/core/useRetry";
import ExploreScreen from "@/modules/explore/explore.view";
import { BottomNavigationBloc, BottomNavigationEvent, switchTab } from "@/modules/navigation/navigation.bloc";
import { remindOfOrder } from "@/modules/paymentPages/orderOnItsWay";
import { ProfileBloc } from "@/modules/profile/profile.bloc";
import { VisuallyHiddenButton } from "@/ui/buttons/VisuallyHiddenButton";
import { showSnackBar } from "@/ui/popups/snackBar";
import { showKycNotice } from "./widget/KycNotice";
import { MainTabBar, tabNames } from "./widget/MainTabBar";
import { showRateAppSheet } from "./widget/RateAppSheet";
import { WhatsNewPanel } from "./widget/WhatsNewPanel";

const FeedsPage = lazyScreen(() => import("@/modules/feed/feeds.view"));
const ConsignLandingPage = lazyScreen(() => import("@/modules/productConsign/consign-landing.view"));
const LeaderboardPage = lazyScreen(() => import("@/modules/leaderboard/leaderboard.view"));
const TransactionsTabPage = lazyScreen(() => import("@/modules/transactionPages/transactions.view"));

/**
 * The pages of the tabs, in the tabs' order. The code of the home tab loads with the main screen, the code of the other
 * tabs afterwards.
 */
const tabs: readonly ComponentType[] = [
  ExploreScreen,
  FeedsPage,
  ConsignLandingPage,
  LeaderboardPage,
  TransactionsTabPage,
];

/** The main screen: five tabs, and prompts such as the one to rate the app. */
export default function MainScreen() {
  const [{ pageIndex, whatsNew }, bloc] = useBloc(BottomNavigationBloc);
  const news = valueIn(whatsNew);
  useRetry(whatsNew, () => bloc.add(BottomNavigationEvent.getWhatsNew()));
  const [, profile] = useBloc(ProfileBloc, () => null);
  // each session has its own `ProfileBloc`: check again which prompts are due
  useEffect(() => void (profile && bloc.add(BottomNavigationEvent.started())), [bloc, profile]);
  const page = usePage();
  useEffect(() => void (profile && remindOfOrder(page)), [profile, page]);
  useEffect(() => setPageTitle(page, tabNames[pageIndex] ?? ""), [page, pageIndex]);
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

/** Lets keyboard users jump to the tab bar, without going through everything in the open tab. */
const SkipToMenu = () => (
  <VisuallyHiddenButton
    label="Lompat ke menu"
    onPress={() => document.querySelector<HTMLElement>("#menu [aria-current]")?.focus()}
    place="top-[calc(var(--safe-top)+8px)] left-16"
  />
);

/** Builds a tab when it is first shown. After that, the tab stays mounted, with its state and its scroll position. */
function KeptTab({ isShown, Tab }: { isShown: boolean; Tab: ComponentType }) {
  const tab = useTabOfPage(isShown);
  // keeps the tab from rendering again when the user opens another tab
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

/** "Back" opens the home tab first. From there, it leaves the app only when pressed twice. */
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
