/*
 * Draws the product components with sample data, so that their variants can be compared on one
 * page. Nearly all of it is fixed: sample cards are spread into the props, and props written after
 * them replace or add single values. Only the paged grid has state. It imitates a slow server with
 * a timer, and passes a growing list to the grid until the last page is reached.
 */
import { useRef, useState } from "react";
import { nowDateTime } from "@/core/clock";
import { waiting } from "@/core/loaded";
import { Piece } from "../gallery/GalleryPage";
import { productNumbers, sampleCard } from "../gallery/sampleProducts";
import { ScrollerContext } from "../lists/scroller";
import { EmptyState } from "../loading/EmptyState";
import { CategoryTile } from "./CategoryTile";
import { CheckoutDeadlineLabel } from "./CheckoutDeadlineLabel";
import { DiscountBanner } from "./DiscountBanner";
import { ProductCard } from "./ProductCard";
import { ProductConditionChip } from "./ProductConditionChip";
import { ProductGrid } from "./ProductGrid";
import { ProductSummaryCard } from "./ProductSummaryCard";
import { RatingBadge } from "./RatingBadge";
import { SecuredTransactionBadge } from "./SecuredTransaction";
import { StoreName } from "./StoreName";

const nothing = () => {};
/**
 * In milliseconds: 60 x 60 x 1000.
 */
const hour = 3_600_000;
/**
 * Spread after a sample card, so these values win over fields of the same name in the sample.
 */
const certified = { certified: true, storeName: "Toko Kartu Nusantara", rating: 4.05, ratingCount: 1240 };
/**
 * A running auction of 24 hours, with 16 behind it and 8 to go. The times are computed once, when
 * the module loads, so rendering again does not move them.
 */
const bidding = {
  bidStartsAt: new Date(Date.now() - 16 * hour).toISOString(),
  bidEndsAt: new Date(Date.now() + 8 * hour),
  highestBid: 4_300_000,
};

/**
 * Pieces with several examples cover the branches of a component. For StoreName, the first name
 * gets only the certified badge although it is verified too, the second gets the registered icon,
 * the third only the official badge, and the last shows "-" without a badge.
 */
export default function Products() {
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
      <Piece name="CategoryTile">
        <div className="flex gap-12">
          <div className="size-100">
            <CategoryTile imageUrl="/kategori/cards/50.svg" title="Kartu Koleksi" onPress={nothing} />
          </div>
          <div className="h-120 w-90">
            <CategoryTile imageUrl="/kategori/console/11.svg" title="Konsol" onPress={nothing} ribbon="s.d. 30%" />
          </div>
          <div className="h-120 w-90">
            <CategoryTile imageUrl={null} title="Buku dan Majalah Lama" onPress={nothing} />
          </div>
        </div>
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
      <Piece name="StoreName">
        <StoreName name="Gudang Mainan" isCertified isVerified />
        <StoreName name="Pojok Kartu" isCertified={false} isVerified />
        <StoreName name="Velunda Official" isCertified={false} isVerified isOfficial />
        <StoreName name={null} isCertified={false} isVerified={false} />
      </Piece>
      <Piece name="CheckoutDeadlineLabel">
        <div className="rounded-4 bg-ink p-12">
          <CheckoutDeadlineLabel deadline={new Date(nowDateTime().getTime() + 3_661_000).toISOString()} />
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
    </>
  );
}

/** Loads another page of results at the end of the list, up to the third page. */
function PagedGrid() {
  // Given to the list through ScrollerContext, because this box scrolls by itself with its fixed
  // height.
  const scroller = useRef<HTMLDivElement>(null);
  // Counts from 1 and sets the length that is asked for: 6, 12, then 18.
  const [page, setPage] = useState(1);
  const [isLoading, setLoading] = useState(false);
  // Passed on only while the page is below 3, so the page number stops at 3.
  const loadMore = () => {
    setLoading(true);
    // Uses the page of the render that created this function. If it is called twice on page 1,
    // both timers set page 2, and no page is skipped.
    setTimeout(() => {
      // React batches this with the next update, so the new products and the end of the loading
      // state appear in the same render.
      setPage(page + 1);
      setLoading(false);
    }, 800);
  };
  // Number and sampleCard are the same functions in every render, so they do not break the
  // memoised rows of the grid.
  return (
    <div ref={scroller} data-testid="paged-grid" className="-mx-16 h-400 overflow-y-auto">
      <p className="px-16 pb-8 text-12">Halaman {page}</p>
      <ScrollerContext value={scroller}>
        <ProductGrid
          products={productNumbers(page * 6)}
          keyOf={Number}
          cardOf={sampleCard}
          next={isLoading ? waiting : null}
          onEndReached={page < 3 ? loadMore : undefined}
          empty={<EmptyState noun="produk" />}
        />
      </ScrollerContext>
    </div>
  );
}
