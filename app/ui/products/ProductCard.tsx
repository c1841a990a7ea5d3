import DiscountIcon from "icon:seal-percent-fill";
import type { ReactNode } from "react";
import { formatRupiah, formatShortNumber, numberToText } from "../format/numbers";
import { AssetImage } from "../pictures/AssetImage";
import { NetworkImageView } from "../pictures/NetworkImageView";
import { BidTimeBar } from "./BidTimeBar";
import { ProductConditionChip, type ProductConditionEnum } from "./ProductConditionChip";
import { RatingBadge } from "./RatingBadge";
import { SecuredTransactionBadge } from "./SecuredTransaction";
import { SoldOutOverlay } from "./SoldOutOverlay";

export interface ProductCardProps {
  onPress: () => void;
  name: string;
  imageUrl: string | null | undefined;
  priceText: string;
  cityName: string;
  condition?: ProductConditionEnum;
  isAccountItem?: boolean;
  soldOut?: boolean;
  /** Velunda's own experts have checked the price. */
  curated?: boolean;

  /** If this is above 0, the price is a discounted price. */
  priceCutAmount?: number;
  priceBeforeCut?: number | null;
  /** The discount in percent. */
  discount?: number | null;

  /** Missing if the product can't be bid for, or if the bidding has ended. */
  bidEndsAt?: Date | null;
  bidStartsAt?: string | null;
  highestBid?: number | null;
  /** Keeps showing the time bar and the highest bid after the bidding has ended. */
  showBidInfo?: boolean;

  storeName?: string | null;
  /** The product is from a certified store: shows the store's name, and the number of ratings beside the rating. */
  certified?: boolean;
  /** Shows `storeName` with the badge for a verified person, unless the store is certified. */
  verifiedProfile?: boolean;
  rating?: number | null;
  ratingCount?: number | null;

  layout?: "grid" | "wide";
  /** Buttons that the list adds to the card, for example to buy the product. */
  footer?: ReactNode;
}

/** A product in a list. "grid" is for grids and strips, "wide" is a full row for a store's best seller. */
export function ProductCard({ layout = "grid", footer, ...product }: ProductCardProps) {
  const isWide = layout === "wide";
  return (
    <article
      className={`relative flex w-full overflow-hidden rounded-4 border border-line bg-white ${isWide ? "" : "h-full flex-col"}`}
    >
      <Picture {...product} className={isWide ? "w-120" : "aspect-[166/162] w-full"} />
      <div className={`flex min-w-0 flex-1 flex-col items-start p-8 text-12 ${isWide ? "pl-12" : "pb-12"}`}>
        <Name onPress={product.onPress}>{product.name}</Name>
        <Price {...product} />
        <Seller {...product} isWide={isWide} />
        <Bidding {...product} />
        <Facts {...product} isWide={isWide} />
        <div className="mt-auto pt-8">
          <SecuredTransactionBadge />
        </div>
      </div>
      {isWide && <BestSellerRibbon />}
      {footer && <div className="relative px-8 pb-8">{footer}</div>}
    </article>
  );
}

type Product = Omit<ProductCardProps, "layout" | "footer">;

function Picture({ imageUrl, soldOut, bidEndsAt, curated, className }: Product & { className: string }) {
  return (
    <div className={`relative shrink-0 ${className}`}>
      <NetworkImageView url={imageUrl} className="absolute inset-0" />
      {soldOut && !bidEndsAt && <SoldOutOverlay />}
      {curated && (
        <AssetImage path="image/badge-curated.svg" height={20} label="Curated" className="absolute top-8 left-8" />
      )}
    </div>
  );
}

/** The product's name is a button that covers the card: a tap anywhere except on the footer opens the product. */
function Name({ onPress, children }: { onPress: () => void; children: string }) {
  return (
    <h3 className="mb-2 w-full text-[#212121] leading-135">
      <button
        type="button"
        onClick={onPress}
        className="text-left after:absolute after:inset-0 after:rounded-4 active:after:bg-black/5"
      >
        <span className="line-clamp-2 min-h-[2lh]">{children}</span>
      </button>
    </h3>
  );
}

/** A discounted price has a box around it. A normal price gets as much space, so that prices line up. */
function Price({ priceText, priceCutAmount = 0, priceBeforeCut, discount, bidEndsAt }: Product) {
  const line = "flex items-center gap-2 border-[0.5px] py-2 font-semibold leading-135";
  if (priceCutAmount <= 0 || bidEndsAt) return <p className={`${line} border-transparent border-x-0`}>{priceText}</p>;
  return (
    <>
      <p className={`${line} rounded-2 border-danger bg-[#fef2f4] px-4 text-price`}>
        {priceText}
        <DiscountIcon className="size-12" />
      </p>
      <p className="mt-2 flex items-center gap-4 text-10">
        <s className="text-grey">{formatRupiah(priceBeforeCut)}</s>
        {!!discount && (
          <span className="rounded-2 bg-danger/10 px-2 font-medium text-price">{numberToText(discount)}%</span>
        )}
      </p>
    </>
  );
}

function Seller({ certified, verifiedProfile, storeName, isWide }: Product & { isWide: boolean }) {
  if (!certified && !verifiedProfile) return null;
  const look = certified && !isWide ? "text-[calc(11.45*0.85*var(--w))]" : "font-semibold text-10 text-ink-300";
  return (
    <p className={`mt-6 flex max-w-full items-center gap-2 ${look}`}>
      <AssetImage path={`image/verified-${certified ? "store" : "profile"}.svg`} height={certified ? 12 : 14} />
      <span className="truncate">{storeName}</span>
    </p>
  );
}

function Bidding({ bidStartsAt, bidEndsAt, highestBid, showBidInfo }: Product) {
  if (!bidEndsAt && !showBidInfo) return null;
  return (
    <div className="mt-6 flex w-full flex-col items-start gap-8 text-10">
      {bidEndsAt && <span className="bg-surface px-8 py-4 font-medium">Bisa Di Tikung</span>}
      <BidTimeBar startsAt={bidStartsAt} endsAt={bidEndsAt} />
      {!!highestBid && (
        <span className="bg-[#f3f7fb] px-8 py-4 font-medium">Highest Bid: {formatRupiah(highestBid)}</span>
      )}
    </div>
  );
}

function Facts({
  isWide,
  isAccountItem,
  condition,
  cityName,
  certified,
  rating,
  ratingCount,
}: Product & { isWide: boolean }) {
  const count = ratingCount ?? 0;
  return (
    <div className="mt-8 flex max-w-full flex-col gap-6">
      {!isAccountItem && condition && (
        <ProductConditionChip condition={condition} simpleWording={isWide && certified} />
      )}
      {!isAccountItem && <p className="truncate text-10">{cityName}</p>}
      {(isWide || !!rating) && (
        <p className="flex items-center gap-4 text-ink-300">
          <RatingBadge rating={rating} />
          {certified && `(${isWide ? formatShortNumber(count) : count} rating)`}
        </p>
      )}
    </div>
  );
}

function BestSellerRibbon() {
  return (
    <p className="absolute top-8 left-0 font-medium text-10 text-white">
      <AssetImage path="image/badge-best-seller.svg" height={20} />
      <span className="absolute inset-0 flex items-center pl-24">Terlaris</span>
    </p>
  );
}
