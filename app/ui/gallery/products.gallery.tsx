/*
 * Draws the parts that present a product, from cards and grids to badges, chips and pictures, with
 * invented data. Cards start from `sampleCard`, and props written after it replace its values.
 * Most of the group is fixed, but the filter chips and the paged grid need state, so they are
 * small components of their own, and a change in one of them doesn't draw the rest again.
 */
import { useRef, useState } from "react";
import { waiting } from "@/core/loaded";
import { DiscountBanner } from "../DiscountBanner";
import { EmptyState } from "../EmptyState";
import { FilterChips } from "../FilterChips";
import { NetworkAvatar } from "../NetworkAvatar";
import { NetworkImageView } from "../NetworkImageView";
import { ProductCard } from "../ProductCard";
import { ProductConditionChip } from "../ProductConditionChip";
import { ProductGrid } from "../ProductGrid";
import { ProductSummaryCard } from "../ProductSummaryCard";
import { RatingBadge } from "../RatingBadge";
import { SecuredTransactionBadge } from "../SecuredTransaction";
import { Piece } from "./GalleryPage";
import { productNumbers, sampleCard } from "./sampleProducts";

/**
 * In milliseconds, as `Date.now()` counts.
 */
const hour = 3_600_000;
/**
 * Spread after `sampleCard`, so its rating wins: card 9 would have none, since 9 is divisible by
 * 3, and shows 4.05 instead.
 */
const certified = { certified: true, storeName: "Toko Kartu Nusantara", rating: 4.05, ratingCount: 1240 };
/**
 * A 24-hour auction with 8 hours left. The times are set when the module loads, not at each
 * render, so the end stays the same while the page is open. `bidEndsAt` replaces the null that
 * `sampleCard(4)` returns.
 */
const bidding = {
  bidStartsAt: new Date(Date.now() - 16 * hour).toISOString(),
  bidEndsAt: new Date(Date.now() + 8 * hour),
  highestBid: 4_300_000,
};

/**
 * The product numbers choose the variant: 7 and 14 are multiples of 7 and so have a reduced price,
 * while 1 to 5 and 9 have none. Another number may also change the name, the picture and the
 * rating.
 */
export default function Products() {
  // The figures of the discount banner are written by hand and must agree: 100,000 less 10,000 is
  // 90,000, a cut of 10 percent.
  return (
    <>
      <Piece name="ProductCard">
        <div className="-mx-6 grid grid-cols-2 gap-8">
          <ProductCard {...sampleCard(1)} />
          <ProductCard {...sampleCard(7)} curated />
          <ProductCard {...sampleCard(5)} {...certified} />
          <ProductCard {...sampleCard(4)} {...bidding} />
          <ProductCard {...sampleCard(2)} soldOut verifiedProfile storeName="Budi Santoso" />
          <ProductCard {...sampleCard(3)} imageUrl="-" isAccountItem name="Akun Arena Legenda level 80" />
        </div>
      </Piece>
      <Piece name="ProductCard wide">
        <ProductCard {...sampleCard(9)} {...certified} layout="wide" />
        <ProductCard {...sampleCard(14)} layout="wide" />
      </Piece>
      <Piece name="ProductGrid">
        <PagedGrid />
      </Piece>
      <Piece name="ProductSummaryCard">
        <ProductSummaryCard imageUrl="/produk/cards/7-1.svg" name="Kartu Naga Langit Holo" line="1 x Rp350.000" />
      </Piece>
      <Piece name="FilterChips">
        <Choice />
      </Piece>
      <Piece name="DiscountBanner">
        <DiscountBanner price={90_000} cut={10_000} initialPrice={100_000} percent={10} />
      </Piece>
      <Piece name="ProductConditionChip">
        <div className="flex flex-wrap gap-8">
          {(["BNIB", "BNOB", "VERY_GOOD", "GOOD", "JUDGE_BY_PICT"] as const).map((condition) => (
            <ProductConditionChip key={condition} condition={condition} />
          ))}
          <ProductConditionChip condition="BNOB" simpleWording />
          <ProductConditionChip condition="GOOD" size="detail" />
        </div>
      </Piece>
      <Piece name="RatingBadge">
        <div className="flex gap-8">
          <RatingBadge rating={4.5} />
          <RatingBadge rating={null} />
        </div>
      </Piece>
      <Piece name="SecuredTransactionBadge">
        <SecuredTransactionBadge />
        <SecuredTransactionBadge size="banner" />
      </Piece>
      <Piece name="NetworkImageView">
        <div className="flex gap-8">
          <NetworkImageView url="/produk/cards/7-1.svg" label="Kartu" className="size-75 rounded-8" />
          <NetworkImageView url="/produk/cards/7-1.svg" label="Kartu" fit="contain" className="h-75 w-60" />
          <NetworkImageView url="" className="size-75 rounded-8" />
          <NetworkImageView url="/tidak/ada.svg" className="size-75 rounded-8" />
        </div>
      </Piece>
      <Piece name="NetworkAvatar">
        <div className="flex gap-8">
          <NetworkAvatar url="/avatar/Budi Santoso.svg" size={48} label="Budi Santoso" />
          <NetworkAvatar url={null} size={48} />
        </div>
      </Piece>
    </>
  );
}

function Choice() {
  // Must equal the `value` of one of the choices below, or no choice matches at the start.
  const [selected, select] = useState("Semua");
  const choices = ["Semua", "Under Review", "Downprice", "Expired", "Ditolak"].map((value) => ({
    value,
    label: value,
  }));
  return <FilterChips choices={choices} selected={selected} onSelect={select} />;
}

/** Loads another page of results at the end of the list, up to the third page. */
function PagedGrid() {
  // Shared by the scrolling element and the grid, which gets it as `scrollRef` here instead of
  // through the context.
  const scroller = useRef<HTMLDivElement>(null);
  // Counts from 1. The grid gets all products up to this page, not just the new ones: 6, then 12,
  // then 18.
  const [page, setPage] = useState(1);
  const [isLoading, setLoading] = useState(false);
  // Uses the `page` of the render that created it, so two calls on the same page both lead to the
  // same next page.
  const loadMore = () => {
    setLoading(true);
    // Stands in for a request, and leaves 0.8 seconds in which the waiting state can be seen.
    setTimeout(() => {
      // React applies this and the next update in one render, so the new products appear as the
      // waiting state ends.
      setPage(page + 1);
      setLoading(false);
    }, 800);
  };
  // On page 3, `onEndReached` is undefined, so the list stops at 18 products.
  return (
    <div ref={scroller} data-testid="paged-grid" className="-mx-16 h-400 overflow-y-auto">
      <p className="px-16 pb-8 text-12">Halaman {page}</p>
      <ProductGrid
        products={productNumbers(page * 6)}
        keyOf={Number}
        cardOf={sampleCard}
        scrollRef={scroller}
        next={isLoading ? waiting : null}
        onEndReached={page < 3 ? loadMore : undefined}
        empty={<EmptyState noun="produk" />}
      />
    </div>
  );
}
