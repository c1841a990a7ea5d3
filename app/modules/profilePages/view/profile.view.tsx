/*
 * Draws the account tab from two blocs: the profile decides what the page shows, and the
 * notifications merely add counts to the menu. Opening the page, renewing it and pulling it down
 * ask both blocs for new data, while a retry after a failure asks for the profile alone. The menu
 * is a constant table, and each entry in it knows how to find its count and where to lead.
 */
import OpenIcon from "icon:caret-right";
import WishlistIcon from "icon:heart";
import StatusIcon from "icon:package";
import ReceiptIcon from "icon:receipt";
import CartIcon from "icon:shopping-cart-simple";
import StarIcon from "icon:star";
import QueueIcon from "icon:ticket";
import PaymentIcon from "icon:wallet";
import ComplaintIcon from "icon:warning-circle";
import { Fragment, useEffect, useRef } from "react";
import { isLoading, valueIn } from "@/core/loaded";
import { goToNamedRoute, pushNamedRoute } from "@/core/navigator";
import { useBloc } from "@/core/useBloc";
import { withCompleteProfile } from "@/modules/access/needsCompleteProfile";
import { openQueue } from "@/modules/bidding/openQueue";
import { switchTab } from "@/modules/navigation/navigation.bloc";
import { tabIndex } from "@/modules/navigation/navigation.model";
import { NotificationBloc, NotificationEvent } from "@/modules/notification/notification.bloc";
import type { NotificationCountModel } from "@/modules/notification/notification.model";
import { ProfileBloc, ProfileEvent } from "@/modules/profile/profile.bloc";
import type { UserModel } from "@/modules/profile/profile.model";
import { isSeller, ownStoreOf } from "@/modules/store/ownStore";
import { useScrolledPast } from "@/ui/bars/useScrolledPast";
import { SectionBand } from "@/ui/content/DividerLine";
import { MenuRow } from "@/ui/content/MenuRow";
import type { Icon } from "@/ui/icon";
import { LoadedView } from "@/ui/loading/LoadedView";
import { PullToRefresh } from "@/ui/loading/PullToRefresh";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { useRenewal } from "@/ui/loading/useRenewal";
import { AccountHeader, AccountTopBar, WaitingAccountHeader } from "../AccountHeader";

/** The member's account, with a menu that leads to orders, the cart and the wishlist, for example. */
export default function AccountPage() {
  // One element is watched for scrolling and also used by the pull to refresh, so both must get
  // the same ref.
  const scroller = useRef<HTMLDivElement>(null);
  const isScrolled = useScrolledPast(scroller, 0);
  const [user, profile] = useBloc(ProfileBloc, (state) => state.user);
  // Undefined until the notifications have a value. The page doesn't wait for them: the menu then
  // shows without counts.
  const [counts, notifications] = useBloc(NotificationBloc, (state) => valueIn(state.notifications));
  const load = () => profile.add(ProfileEvent.started());
  // Joins both requests in one promise, which PullToRefresh receives. It is fulfilled when the
  // slower of the two is done, and rejected as soon as one fails.
  const refresh = () => Promise.all([load(), notifications.add(NotificationEvent.started())]);
  useRenewal(refresh, { about: "anything" });
  // Reads the state from the bloc instead of using the user from the render. With user as a
  // dependency, each finished load would run the effect again and start the next load, without
  // end. If the profile is still loading, this skips the notifications as well.
  useEffect(() => {
    // the data from the start of the app may be outdated by now
    if (isLoading(profile.state.user)) return;
    profile.add(ProfileEvent.started());
    notifications.add(NotificationEvent.started());
  }, [profile, notifications]);

  // The top bar is in its dark variant just at the very top of the page. A failed profile rules it
  // out even there.
  const isOnDark = !isScrolled && user.status !== "failed";
  return (
    <>
      <AccountTopBar
        isOnDark={isOnDark}
        isScrolled={isScrolled}
        settings={{ label: "Pengaturan", onPress: () => pushNamedRoute("settings") }}
      />
      <PullToRefresh scrollRef={scroller} onRefresh={refresh}>
        <LoadedView of={user} retry={load} skeleton={<AccountPageSkeleton />}>
          {(member) =>
            member && (
              <>
                <AccountHeader user={member} isScrolled={isScrolled} />
                <StoreEntryButton user={member} />
                <AccountMenu counts={counts} />
              </>
            )
          }
        </LoadedView>
      </PullToRefresh>
    </>
  );
}

function StoreEntryButton({ user }: { user: UserModel }) {
  // Null stands for a member without a store to show. It decides both the label and the route:
  // "Buka Toko" leads to registration, "Lihat Toko" to one of the two pages below.
  const store = isSeller(user) ? ownStoreOf(user) : null;
  const open = () => {
    // Registering a store is the one step here that asks for a complete profile first. Members
    // with a store go straight on.
    if (!store) return withCompleteProfile(() => pushNamedRoute("register-store"));
    // Comes before the check of the id, so a store with status 0 goes to its address page even if
    // it already has an id.
    if (store.status === 0) return pushNamedRoute("store-address-info");
    if (store.id) return pushNamedRoute("store-seller-detail", { storeId: store.id, initialTabIndex: 0 });
  };
  return (
    <div className="p-16">
      <button
        type="button"
        onClick={open}
        className="flex h-44 w-full items-center justify-between rounded-4 border border-line px-12 font-medium text-12 active:bg-surface"
      >
        {store ? "Lihat Toko" : "Buka Toko"}
        <OpenIcon className="size-18" />
      </button>
    </div>
  );
}

/**
 * One row of the menu. The table is built when the module loads, before any counts exist, so count
 * is a function that gets them at the time of rendering.
 */
interface Entry {
  readonly title: string;
  readonly icon: Icon;
  readonly count: (counts: NotificationCountModel) => number;
  readonly open: () => void;
}

/**
 * The transactions are a tab and not a page of their own, so this picks the tab first and then
 * goes to the route that holds the tabs.
 */
const openTransactions = () => {
  switchTab(tabIndex("transaksi"));
  goToNamedRoute("navigation");
};

/** The entries in groups. A band separates the groups on the page. */
const menu: readonly (readonly Entry[])[] = [
  [
    { title: "Antrian Tikung", icon: QueueIcon, count: (counts) => counts.auction_queue, open: () => openQueue() },
    {
      title: "Menunggu Pembayaran",
      icon: PaymentIcon,
      count: (counts) => counts.menungguPembayaran,
      // Leads to the same queue as the entry above, but names the tab to open.
      open: () => openQueue({ tab: 1 }),
    },
    {
      title: "Status Pengajuan Produk",
      icon: StatusIcon,
      count: (counts) => counts.statusProduk,
      open: () => pushNamedRoute("status-product"),
    },
  ],
  [
    {
      title: "Transaksi",
      icon: ReceiptIcon,
      // Sales and purchases share one entry: 2 sales and 3 purchases give a count of 5.
      count: (counts) => counts.penjualan + counts.pembelian,
      open: openTransactions,
    },
    {
      title: "Rating",
      icon: StarIcon,
      count: (counts) => counts.feedRating,
      open: () => pushNamedRoute("pending-rating-view"),
    },
  ],
  [
    {
      title: "Keranjang",
      icon: CartIcon,
      // Turns the count into a number, whatever form it comes in: "3" becomes 3, while undefined
      // or text that isn't a number gives NaN and so 0.
      count: (counts) => Number(counts.cart) || 0,
      open: () => pushNamedRoute("cart"),
    },
    {
      title: "Wishlist",
      icon: WishlistIcon,
      count: (counts) => counts.wishlist,
      open: () => pushNamedRoute("wishlist"),
    },
  ],
  [
    {
      title: "Pesanan Dikomplain",
      icon: ComplaintIcon,
      count: (counts) => counts.pusatKomplain,
      open: () => pushNamedRoute("center-complaint"),
    },
  ],
];

/**
 * While counts is undefined, the count functions aren't called and the rows get no count. A group
 * takes the title of its first entry as its key, so these titles must differ between groups, and
 * all titles within a group.
 */
const AccountMenu = ({ counts }: { counts: NotificationCountModel | undefined }) => (
  <nav aria-label="Menu akun" className="pb-(--safe-bottom)">
    {menu.map((group) => (
      <Fragment key={group[0]?.title}>
        <SectionBand />
        <div className="px-16">
          {group.map(({ title, icon, count, open }) => (
            <MenuRow key={title} title={title} icon={icon} count={counts && count(counts)} onPress={open} />
          ))}
        </div>
      </Fragment>
    ))}
  </nav>
);

const AccountPageSkeleton = () => (
  <>
    <WaitingAccountHeader />
    <SkeletonShimmer>
      <div className="flex flex-col gap-16 p-16">
        <SkeletonBox className="h-44 rounded-4" />
        {[1, 2, 3, 4, 5].map((row) => (
          <SkeletonBox key={row} className="h-40 rounded-4" />
        ))}
      </div>
    </SkeletonShimmer>
  </>
);
