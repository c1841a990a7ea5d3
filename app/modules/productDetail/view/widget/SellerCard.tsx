/*
 * Shows who sells the product, and leads to the store's page or its reviews. One function decides
 * which name and picture stand for the store, and both the picture and the text part call it, so
 * they agree. The marketplace's own store takes the same route but gets plain text and a disabled
 * button in place of links. Without a store, a short notice and the city remain.
 */
import type { ProductModel } from "@/modules/product/product.model";
import type { StoreDetailModel } from "@/modules/product/store.model";
import { openStorePage } from "@/modules/store/openStorePage";
import { StorePresence } from "@/modules/store/StorePresence";
import { Button } from "@/ui/buttons/Button";
import { tapAreaBelow } from "@/ui/buttons/tapArea";
import { IllustratedMessage } from "@/ui/content/IllustratedMessage";
import { takeFirstWords } from "@/ui/format/texts";
import { AssetImage } from "@/ui/pictures/AssetImage";
import { NetworkAvatar } from "@/ui/pictures/NetworkAvatar";
import { NetworkImageView } from "@/ui/pictures/NetworkImageView";
import { SheetFrame, showBottomSheetView } from "@/ui/popups/sheet";
import { RatingBadge } from "@/ui/products/RatingBadge";
import { RegisteredMark } from "@/ui/products/RegisteredMark";

/** Shows the seller of a product, with links to the store and its reviews. The marketplace's own store has no page. */
export function SellerCard({ product }: { product: ProductModel }) {
  const { store, cityName } = product;
  // The section must be positioned, because the store link stretches its tap area over the nearest
  // positioned ancestor. Without `relative`, that area could reach beyond the card.
  return (
    <section aria-label="Penjual" className="relative flex items-center gap-12 px-16 py-12 text-10 text-ink-300">
      {store && <Picture store={store} />}
      <div className="flex min-w-0 flex-1 flex-col items-start gap-4">
        {store ? <Seller product={product} store={store} /> : <p className="text-12">Toko tidak tersedia</p>}
        <p className="max-w-full truncate">{cityName}</p>
      </div>
    </section>
  );
}

function Picture({ store }: { store: StoreDetailModel }) {
  const { isMarketplace, picture } = identityOf(store);
  return isMarketplace ? (
    <NetworkImageView url={picture} className="size-36 rounded-4" />
  ) : (
    <NetworkAvatar url={picture} size={36} />
  );
}

function Seller({ product, store }: { product: ProductModel; store: StoreDetailModel }) {
  const { isMarketplace, name } = identityOf(store);
  // With a review count of zero or none, the badge gets a null rating instead of a stored number,
  // and a tap opens a message instead of the store's reviews.
  return (
    <>
      <p className="flex max-w-full items-center gap-4 font-semibold text-12 text-ink">
        {store.isCertified === 1 && (
          <AssetImage path="image/verified-store.svg" height={16} label="Toko tersertifikasi" className="relative" />
        )}
        {isMarketplace ? <span className="truncate">{name}</span> : <StoreLink product={product}>{name}</StoreLink>}
        <IdentityMark store={store} />
      </p>
      <button
        type="button"
        disabled={isMarketplace}
        onClick={() => (store.totalReview ? openStorePage(product, { tab: "reviews" }) : showNoRatings())}
        className={`flex items-center gap-6 ${tapAreaBelow}`}
      >
        <RatingBadge rating={store.totalReview ? store.totalRating : null} />
        <StorePresence store={store} />
      </button>
    </>
  );
}

/** The name of the store, as a link whose tap area covers the card, except the link to the reviews. */
const StoreLink = ({ product, children: name }: { product: ProductModel; children: string }) => (
  <button
    type="button"
    onClick={() => openStorePage(product)}
    className="min-w-0 text-left after:absolute after:inset-0 active:after:bg-black/5"
  >
    <span className="block truncate">{name}</span>
  </button>
);

/**
 * The name and picture of the store, if it is certified or the marketplace's own. Otherwise, the first name and the
 * picture of its owner.
 */
function identityOf({ isVlStore, isCertified, user, ...store }: StoreDetailModel) {
  const isMarketplace = isVlStore === 1;
  // For an ordinary store, the owner stands in for the store, so "Budi Santoso" appears as "Budi".
  // If the owner is missing, the name is empty and the picture undefined.
  if (!isMarketplace && isCertified !== 1)
    return { isMarketplace, name: takeFirstWords(user?.name ?? "", 1), picture: user?.profilePicturePath };
  // The fallback has to come before the conversion, since `String(null)` would give the text
  // "null" as a picture path.
  return { isMarketplace, name: store.name ?? "", picture: String(store.profilePicturePath ?? "") };
}

function IdentityMark({ store }: { store: StoreDetailModel }) {
  // This check comes first, so the marketplace's store gets the official mark whatever its
  // certification or its owner's status.
  if (store.isVlStore === 1) return <AssetImage path="image/verified-profile.svg" height={14} label="Akun resmi" />;
  // A certified store already has a badge before its name, so it gets no second mark here.
  // Otherwise the owner's identity status must be exactly 1.
  if (store.isCertified === 1 || store.user?.verificationIdentityStatus !== 1) return null;
  return <RegisteredMark />;
}

function showNoRatings() {
  // The sheet hands its own `close` to the OK button.
  showBottomSheetView((close) => (
    <SheetFrame footer={<Button label="OK" onPress={close} />}>
      <IllustratedMessage message="Belum ada data rating." image="image/result_not_found.svg" />
    </SheetFrame>
  ));
}
