/*
 * Draws the top of a store's page from its details, with up to three things to tap: the header as
 * a whole, the rating row and the chat button. What the first two do is left to the caller through
 * `onPress` and `onRatings`, while the chat is opened here. Whether the store is certified, and
 * whether it is the member's own, decides which parts are shown.
 */
import StoreIcon from "icon:storefront";
import { nowDateTime } from "@/core/clock";
import { pushNamedRoute } from "@/core/navigator";
import { session } from "@/core/session";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { Button } from "@/ui/buttons/Button";
import { tapAreaBelow } from "@/ui/buttons/tapArea";
import { formatShortNumber } from "@/ui/format/numbers";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { RatingBadge } from "@/ui/products/RatingBadge";
import { RegisteredMark } from "@/ui/products/RegisteredMark";
import { StorePresence } from "../../StorePresence";
import { isClosedOn } from "../../storeHours";
import { storeTitle } from "../../storeTitle";
import { useIsOwnStore } from "../../useIsOwnStore";

interface StoreHeaderProps {
  store: StoreDetailModel;
  /**
   * Called by a tap on the rating row. The callers differ here: the store's page opens a tab or
   * another page, while the info page may close itself first.
   */
  onRatings: () => void;
  /** Opens the page with more details of the store. */
  onPress?: () => void;
}

/** The store's name, rating, online status and city. For a certified store, buyers also see a button to chat. */
export function StoreHeader({ store, onRatings, onPress }: StoreHeaderProps) {
  // The flag is a number that can also be null, and only 1 counts as certified. `storeTitle` makes
  // the same comparison to choose between the full name and its first word.
  const isCertified = store.isCertified === 1;
  const isOwn = useIsOwnStore(store);
  // A value that is not a string becomes an empty text, as does one of spaces only, and the
  // paragraph is then left out.
  const description = typeof store.description === "string" ? store.description.trim() : "";
  // `relative` makes this section the box that the invisible layer of the button in `Name` fills.
  // The wrapper of the chat button is `relative` too and comes later, so it lies above that layer
  // and gets its own taps. A store without reviews passes null as its rating, whatever
  // `totalRating` holds. The dot before "Libur hari ini" appears only after a city name, so a
  // closed store without a city shows just those words.
  return (
    <section aria-label="Toko" className="relative flex flex-col gap-8 px-16 pt-8 pb-12 text-10 text-ink-300">
      <div className="flex items-center gap-12">
        <NetworkAvatar url={String(store.profilePicturePath ?? "")} size={40} fallback={<NoPicture />} />
        <div className="flex min-w-0 flex-1 flex-col items-start gap-4">
          <p className="flex max-w-full items-center gap-4 font-semibold text-14 text-ink leading-135">
            {isCertified && <AssetImage path="image/verified-store.svg" height={16} label="Toko tersertifikasi" />}
            <Name onPress={onPress}>{storeTitle(store)}</Name>
            {store.user?.verificationIdentityStatus === 1 && <RegisteredMark />}
          </p>
          <button type="button" onClick={onRatings} className={`flex max-w-full items-center gap-6 ${tapAreaBelow}`}>
            <RatingBadge rating={store.totalReview ? store.totalRating : null} />
            <span className="truncate">({formatShortNumber(store.totalReview)} rating)</span>
            <span className="shrink-0">
              <StorePresence store={store} />
            </span>
          </button>
          <p className="max-w-full truncate">
            {store.cityName}
            {isClosedOn(store.operationalTime, nowDateTime()) && (
              <span className="text-danger">{store.cityName && " · "}Libur hari ini</span>
            )}
          </p>
        </div>
        {isCertified && !isOwn && store.id !== null && (
          <div className="relative">
            <Button label="Chat" variant="outlined" height={32} onPress={() => openChat(store.id)} fullWidth={false} />
          </div>
        )}
      </div>
      {isCertified && description && <p className="line-clamp-2 text-12 leading-135">{description}</p>}
    </section>
  );
}

/** The name of the store. If it can be tapped, the button covers the whole header. */
const Name = ({ onPress, children: name }: { onPress?: () => void; children: string }) =>
  onPress ? (
    <button type="button" onClick={onPress} className="min-w-0 text-left after:absolute after:inset-0">
      <span className="block truncate">{name}</span>
    </button>
  ) : (
    <span className="truncate">{name}</span>
  );

/**
 * Stands in for a missing picture. The header turns a null path into an empty text before `String`
 * sees it, as it would otherwise become the word "null".
 */
const NoPicture = () => (
  <span className="flex size-full items-center justify-center rounded-full border border-line bg-surface text-ink-300">
    <StoreIcon className="size-20" />
  </span>
);

/**
 * The login is checked first, so a guest goes to the "auth" page and no chat is opened by that
 * tap. For a member, an id of null or 0 does nothing.
 */
function openChat(storeId: number | null) {
  if (!session.isLoggedIn) pushNamedRoute("auth");
  else if (storeId) pushNamedRoute("chat-certified-seller", { store_id: storeId });
}
