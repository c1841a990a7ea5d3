/*
 * Draws the top of the account pages: who the member is, the account status, the points and the
 * balance, each leading to its own page. `AccountHeader` takes its data from the `user` it is
 * given; just the seller's rating is read from a bloc. `isConsignLanding` switches the name row
 * from the member's account to the member's store. `AccountTopBar` is a separate element laid over
 * the header, so the page has to tell it when the dark ground shows through. The header and its
 * loading placeholder share `AccountHeaderGround`.
 */
import WithdrawIcon from "icon:arrow-circle-down";
import OpenIcon from "icon:caret-right";
import SettingsIcon from "icon:gear-six";
import SuspendedIcon from "icon:prohibit";
import SafeIcon from "icon:shield-check";
import WarningIcon from "icon:warning";
import type { ReactNode } from "react";
import { valueIn } from "@/core/loaded";
import { pushNamedRoute } from "@/core/navigator";
import { lookUp } from "@/core/record";
import { useBloc } from "@/core/useBloc";
import { withCompleteProfile } from "@/modules/access/needsCompleteProfile";
import { tierIcon } from "@/modules/membership/tierIcons";
import type { UserModel } from "@/modules/profile/profile.model";
import { ownStoreOf } from "@/modules/store/ownStore";
import { SellerBloc } from "@/modules/store/seller.bloc";
import { AppTopBar, VisuallyHiddenTitle } from "@/ui/bars/AppTopBar";
import { barTapArea, tapArea } from "@/ui/buttons/tapArea";
import { formatRupiah, formatShortNumber, formatThousands } from "@/ui/format/numbers";
import type { Icon } from "@/ui/icon";
import { SkeletonBox, SkeletonShimmer } from "@/ui/loading/SkeletonShimmer";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { RatingBadge } from "@/ui/products/RatingBadge";
import { VerificationMark } from "./view/widget/VerificationMark";

interface AccountHeaderProps {
  user: UserModel;
  /** Shows the member as a seller. */
  isConsignLanding?: boolean;
  /** True while the page is scrolled down: the tooltip over the header is then hidden. */
  isScrolled: boolean;
  /** Shown at the bottom of the header. */
  children?: ReactNode;
}

/** Shows the member's name, rating, account status, points and balance. */
export function AccountHeader({ user, isConsignLanding = false, isScrolled, children }: AccountHeaderProps) {
  const { accountStatus, level, point, balance } = user;
  // A member without a status is shown as "Safe". A status that `standingIcons` doesn't list keeps
  // its own text but gets the icon of "Safe".
  const standing = accountStatus?.status ?? "Safe";
  // `children` stand outside the section, so they get the vertical gap of the ground but not the
  // section's side padding.
  return (
    <AccountHeaderGround>
      <section aria-label="Akun" className="flex flex-col gap-8 px-16">
        <ProfileRow user={user} isConsignLanding={isConsignLanding} isScrolled={isScrolled} />
        <div className="grid grid-cols-2 gap-8">
          <Tile icon={lookUp(standingIcons, standing) ?? SafeIcon} about="Status akun" route="status-profile">
            {standing}
          </Tile>
          <Tile icon={tierIcon(level)} about={`Poin ${level}`} route="membership">
            {formatThousands(point)} pts
          </Tile>
        </div>
        <button
          type="button"
          onClick={() => void pushNamedRoute("withdraw")}
          className="flex h-48 items-center gap-8 rounded-8 bg-linear-to-r from-white/15 to-transparent px-12 text-left text-12 active:opacity-70"
        >
          Saldo
          <span className="rounded-full bg-white/15 px-10 py-4 font-semibold text-14">{formatRupiah(balance)}</span>
          <WithdrawIcon className="ml-auto size-24" />
        </button>
      </section>
      {children}
    </AccountHeaderGround>
  );
}

interface AccountTopBarProps {
  /**
   * Without a title, a visually hidden one takes its place.
   */
  title?: string;
  showBack?: boolean;
  /** True while the dark header shows through the bar: not after scrolling down, nor if the profile can't be loaded. */
  isOnDark: boolean;
  /**
   * Raises the bar above the content. It is separate from `isOnDark`: if the profile can't be
   * loaded, the bar is white but not raised until the page is scrolled.
   */
  isScrolled: boolean;
  /**
   * The button shows nothing but an icon, so `label` is its accessible name.
   */
  settings: { label: string; onPress: () => void };
}

/** The top bar of a page with an `AccountHeader`. */
export const AccountTopBar = ({ isOnDark, isScrolled, settings, title, ...bar }: AccountTopBarProps) => (
  <div className="absolute inset-x-0 top-0 z-20">
    <AppTopBar
      {...bar}
      title={title ?? <VisuallyHiddenTitle />}
      color={isOnDark ? "white" : "ink"}
      background={isOnDark ? "transparent" : "white"}
      elevated={isScrolled}
      actions={
        <button type="button" aria-label={settings.label} onClick={settings.onPress} className={barTapArea}>
          <SettingsIcon className="size-22" />
        </button>
      }
    />
  </div>
);

/** The dark background of an `AccountHeader`. The transparent top bar lies over its upper edge. */
export const AccountHeaderGround = ({ children }: { children: ReactNode }) => (
  <div className="relative overflow-hidden bg-ink text-white">
    <AssetImage path="image/backdrop-wd.svg" className="absolute inset-0 size-full object-cover!" />
    <div className="relative flex flex-col gap-20 pt-[calc(60*var(--u)+var(--safe-top))] pb-16">{children}</div>
  </div>
);

/**
 * Repeats the paddings, gaps and main sizes of the real header, such as the 44 avatar, the 40
 * tiles and the 48 balance row. Change them together, or the page shifts when the profile arrives.
 */
export const WaitingAccountHeader = () => (
  <AccountHeaderGround>
    <SkeletonShimmer>
      <div className="flex flex-col gap-8 px-16 opacity-20">
        <div className="flex items-center gap-12 pb-4">
          <SkeletonBox className="size-44 rounded-full" />
          <div className="flex flex-col gap-6">
            <SkeletonBox className="h-14 w-120 rounded-4" />
            <SkeletonBox className="h-12 w-160 rounded-4" />
          </div>
        </div>
        <div className="grid grid-cols-2 gap-8">
          <SkeletonBox className="h-40 rounded-8" />
          <SkeletonBox className="h-40 rounded-8" />
        </div>
        <SkeletonBox className="h-48 rounded-8" />
      </div>
    </SkeletonShimmer>
  </AccountHeaderGround>
);

/**
 * The keys are the status texts as the profile delivers them. The type allows any string, so a
 * lookup can fail and the caller needs a fallback.
 */
const standingIcons: Readonly<Record<string, Icon>> = {
  Safe: SafeIcon,
  Warning: WarningIcon,
  Suspended: SuspendedIcon,
};

interface TileProps {
  icon: Icon;
  /**
   * The label of the icon. It says what the value beside it means, because the visible text is
   * just the value, such as "Safe".
   */
  about: string;
  route: "status-profile" | "membership";
  children: ReactNode;
}
const Tile = ({ icon: TileIcon, about, route, children }: TileProps) => (
  <button
    type="button"
    onClick={() => void pushNamedRoute(route)}
    className="flex h-40 min-w-0 items-center gap-8 rounded-8 bg-white/15 px-12 text-left font-medium text-12 active:opacity-70"
  >
    <TileIcon className="size-20" label={about} />
    <span className="min-w-0 flex-1 truncate">{children}</span>
    <OpenIcon className="size-14" />
  </button>
);

/**
 * A tap on the name opens the account details, and a tap beside the name the account settings. Where the member is
 * shown as a seller, both open the member's store. In the marketplace's own account (`isVlStore`), neither opens
 * anything.
 */
function ProfileRow({ user, isConsignLanding, isScrolled }: Required<Omit<AccountHeaderProps, "children">>) {
  // The flag is a number, and nothing but 1 marks that account.
  const isVlStore = user.isVlStore === 1;
  // The check is needed although the row's own button is disabled for this account: `openDetails`
  // also calls this function, from the name button, which stays enabled.
  const open = () => {
    if (isVlStore) return;
    withCompleteProfile(
      isConsignLanding ? () => openOwnStore(user, "products") : () => pushNamedRoute("account-setting"),
    );
  };
  const openDetails = () =>
    isConsignLanding || isVlStore ? open() : withCompleteProfile(() => pushNamedRoute("detail-account"));
  // The first button fills the row and is a sibling of the name button, since HTML doesn't allow a
  // button inside a button. The text block lets taps through to it, but its direct children take
  // taps again for the name and the rating. The e-mail line turns them off once more, and its `!`
  // is needed to win over the rule that the parent sets for its children.
  return (
    <div className="relative flex items-center gap-12 pb-4 leading-135">
      <button
        type="button"
        aria-label={isConsignLanding ? "Lihat Toko" : "Akun Saya"}
        disabled={isVlStore}
        onClick={open}
        className="absolute inset-0"
      />
      {isVlStore ? (
        <NetworkImageView url={user.profilePicturePath} className="size-44 rounded-8" />
      ) : (
        <NetworkAvatar url={user.profilePicturePath} size={44} />
      )}
      <div className="pointer-events-none min-w-0 flex-1 *:pointer-events-auto">
        <div className="relative flex items-center gap-6">
          <button type="button" onClick={openDetails} className={`min-w-0 truncate font-semibold text-14 ${tapArea}`}>
            {user.name}
          </button>
          <VerificationMark user={user} isScrolled={isScrolled} />
        </div>
        {!isConsignLanding && <p className="pointer-events-none! truncate text-12 text-white/70">{user.email}</p>}
        {isConsignLanding ? (
          <SellerRating user={user} />
        ) : (
          <AccountRatingRow
            rate={user.rate}
            totalRate={user.totalRate}
            onPress={() => void pushNamedRoute("rating-user-view", { user_id: null, is_purchase: false })}
          />
        )}
      </div>
    </div>
  );
}

/** The rating of the member's store. Until the store is rated, shows the member's own rating. */
function SellerRating({ user }: { user: UserModel }) {
  // Undefined or null until the store is loaded; the member's own rating shows meanwhile.
  const [store] = useBloc(SellerBloc, (state) => valueIn(state.storeSeller));
  // Null needs its own check because `Number(null)` is 0, which would count as a rating. A store
  // that isn't loaded gives `Number(undefined)`, which is NaN and fails the second check. A rate
  // of "4.5" passes and becomes 4.5.
  const isRated = store?.rate !== null && Number.isFinite(Number(store?.rate));
  // The rate and the count come from the same source, so a store's average is never shown with the
  // member's count. The test of `store` is there for the type checker: a finite rate already
  // implies a store.
  const { rate, totalRate } = isRated && store ? { rate: Number(store.rate), totalRate: store.totalRate } : user;
  return <AccountRatingRow rate={rate} totalRate={totalRate} onPress={() => openOwnStore(user, "reviews")} />;
}

/**
 * Positions of the tabs on the store page, counted from 0. They have to follow the order of the
 * tabs there.
 */
const storeTabs = { products: 0, reviews: 2 };
function openOwnStore(user: UserModel, tab: keyof typeof storeTabs) {
  const storeId = ownStoreOf(user)?.id;
  // For a member without a store, the tap does nothing.
  if (storeId) void pushNamedRoute("store-seller-detail", { storeId, initialTabIndex: storeTabs[tab] });
}

interface RatingRowProps {
  rate: number;
  totalRate: number;
  onPress: () => void;
}
/**
 * With no ratings, `rate` has no meaning, so the badge gets null instead: a rate of 0 from 0
 * ratings isn't passed on as a score of 0. The count is shown in either case.
 */
const AccountRatingRow = ({ rate, totalRate, onPress }: RatingRowProps) => (
  <button type="button" onClick={onPress} className={`mt-4 flex items-center gap-4 text-12 text-white/70 ${tapArea}`}>
    <RatingBadge rating={totalRate > 0 ? rate : null} onDark />({formatShortNumber(totalRate)} rating)
  </button>
);
