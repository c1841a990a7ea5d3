/*
 * Draws the tab bar of the main screen from one table of tabs and switches between them. The open
 * tab comes from `BottomNavigationBloc` and the numbers on the icons from `NotificationBloc`. A
 * press either leads a guest to the sign-in page or switches the tab, and the selection then
 * returns through the bloc's state.
 */
import HomeIcon from "icon:house";
import HomeOnIcon from "icon:house-fill";
import TransactionIcon from "icon:receipt";
import TransactionOnIcon from "icon:receipt-fill";
import ExploreIcon from "icon:squares-four";
import ExploreOnIcon from "icon:squares-four-fill";
import ConsignIcon from "icon:storefront";
import ConsignOnIcon from "icon:storefront-fill";
import LeaderboardIcon from "icon:trophy";
import LeaderboardOnIcon from "icon:trophy-fill";
import { useId } from "react";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import { useBloc } from "@/core/useBloc";
import { useRetry } from "@/core/useRetry";
import { BottomNavigationBloc, switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex, type VLMainMenu } from "@/modules/navigation/navigation.model";
import { NotificationBloc, NotificationEvent } from "@/modules/notification/notification.bloc";
import type { NotificationCountModel } from "@/modules/notification/notification.model";
import { CountBadge } from "@/ui/content/CountBadge";
import type { Icon } from "@/ui/icon";
import { footRef } from "@/ui/popups/snackBar";

interface Tab {
  readonly menu: VLMainMenu;
  readonly label: string;
  readonly icon: Icon;
  readonly iconOn: Icon;
  /**
   * Guests who press such a tab are sent to sign in instead.
   */
  readonly needsSignIn?: boolean;
  /**
   * Picks the tab's number out of the loaded counts. Tabs without it show a count of 0.
   */
  readonly count?: (counts: NotificationCountModel) => number;
}
/**
 * The order matters: a position here is compared with `pageIndex`, so it has to agree with
 * `tabIndex` and with the list of pages in `navigation.view.tsx`. There, "home" is `ExploreScreen`
 * and "explore" is `FeedsPage`.
 */
const tabs: readonly Tab[] = [
  { menu: "home", label: "Home", icon: HomeIcon, iconOn: HomeOnIcon },
  { menu: "explore", label: "Explore", icon: ExploreIcon, iconOn: ExploreOnIcon },
  {
    menu: "consign",
    label: "Consign",
    icon: ConsignIcon,
    iconOn: ConsignOnIcon,
    needsSignIn: true,
    count: ({ consignChat }) => consignChat,
  },
  { menu: "leaderboard", label: "Leaderboard", icon: LeaderboardIcon, iconOn: LeaderboardOnIcon },
  {
    menu: "transaksi",
    label: "Transaksi",
    icon: TransactionIcon,
    iconOn: TransactionOnIcon,
    needsSignIn: true,
    // The sum is used only if the total is null or undefined. With no total, 2 sales to ship and 3
    // arrived purchases give 5, while a total of 0 stays 0.
    count: ({ totalTransaksi, penjualanSiapDikirim, pembelianPesananTiba }) =>
      totalTransaksi ?? penjualanSiapDikirim + pembelianPesananTiba,
  },
];

/**
 * Indexed by `pageIndex` in `MainScreen` to set the page title, so it keeps the order of `tabs`.
 */
export const tabNames = tabs.map(({ label }) => label);

export function MainTabBar() {
  const [pageIndex] = useBloc(BottomNavigationBloc, (state) => state.pageIndex);
  const [notifications, bloc] = useBloc(NotificationBloc, (state) => state.notifications);
  const counts = valueIn(notifications);
  const count = () => void bloc.add(NotificationEvent.getNotificationCount());
  useRetry(notifications, count);

  function open({ menu, needsSignIn }: Tab) {
    // Returns before `switchTab`, so the tab that was open stays selected behind the sign-in page.
    if (needsSignIn && !session.isLoggedIn) return void pushNamedRoute("auth");
    switchTab(tabIndex(menu));
    // Opening the consign tab asks for fresh counts, since its number counts chats that may change
    // while the tab is in use.
    if (menu === "consign") count();
  }

  // `SkipToMenu` finds the selected tab with `#menu [aria-current]`, so the id must stay.
  return (
    <nav
      ref={footRef}
      id="menu"
      aria-label="Menu utama"
      className="relative shrink-0 bg-white pb-(--safe-bottom) shadow-bar"
    >
      <ul className="flex h-56">
        {tabs.map((tab, index) => (
          <li key={tab.menu} className="flex flex-1">
            <TabButton
              tab={tab}
              isSelected={index === pageIndex}
              count={(counts && tab.count?.(counts)) ?? 0}
              onPress={() => open(tab)}
            />
          </li>
        ))}
      </ul>
    </nav>
  );
}

interface TabButtonProps {
  tab: Tab;
  isSelected: boolean;
  count: number;
  onPress: () => void;
}
/**
 * The `aria-label` replaces the button's content as its name, which would hide the badge from
 * screen readers; `aria-describedby` brings the number back. For tabs that aren't selected,
 * `aria-current` is undefined and thus absent, so a selector for the attribute matches just the
 * open tab.
 */
function TabButton({ tab: { label, icon: OffIcon, iconOn: OnIcon }, isSelected, count, onPress }: TabButtonProps) {
  const TabIcon = isSelected ? OnIcon : OffIcon;
  const id = useId();
  return (
    <button
      type="button"
      aria-label={label}
      aria-describedby={id}
      aria-current={isSelected ? "page" : undefined}
      onClick={onPress}
      className={`relative flex flex-1 flex-col items-center justify-center gap-2 ${isSelected ? "text-brand" : "text-icon"}`}
    >
      {isSelected && <span className="absolute top-0 h-5 w-54 rounded-b-4 bg-brand" />}
      <span className="relative">
        <TabIcon className="size-20" />
        <span id={id} className="absolute -top-4 left-12 flex origin-bottom-left scale-90">
          <CountBadge count={count} />
        </span>
      </span>
      <span className={`text-[calc(9.95*0.85*var(--w))] ${isSelected ? "text-[#2f5a9f]" : "text-black"}`}>{label}</span>
    </button>
  );
}
